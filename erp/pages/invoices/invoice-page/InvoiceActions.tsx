import { Button, type ButtonProps, Group } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { useNavigate } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { defineChange } from '../../../../common/office/calls/defineChange';
import { useChange } from '../../../../common/office/calls/useChange';
import { saveBlob } from '../../../../common/office/saveBlob';
import { showSuccessToast, toastFailure } from '../../../../common/office/toasts';
import { einvoiceChanges, einvoiceQueries } from '../../../api/sales/einvoices';
import {
  type CreditWarning,
  downloadInvoicePdf,
  type Invoice,
  invoiceChanges,
} from '../../../api/sales/invoices';
import { useTranslation } from '../../../frame/useTranslation';
import { openInNewTab } from '../../../shared/safeAddress';
import { type InvoiceAction, invoiceActions, mainAction } from './invoiceActions';
import { PaymentLinkDialog } from './PaymentLinkDialog';
import { SendDialog } from './SendDialog';
import { VoidDialog } from './VoidDialog';

/** A download, defined as a change so that a double click saves only one file. */
const fetchPdf = defineChange({ send: downloadInvoicePdf, invalidates: () => [], retry: 'idempotent' });

interface InvoiceActionsProps {
  invoice: Invoice;
  docNo: string;
  /** Whether converting a pro-forma posts the new invoice immediately. */
  postsConverted: boolean;
  onWarning(warning: CreditWarning | null): void;
}

/** The actions that the document's status allows. */
export function InvoiceActions({ invoice, docNo, postsConverted, onWarning }: InvoiceActionsProps) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const { id } = invoice;
  const [isVoiding, voiding] = useDisclosure();
  const [isSending, sending] = useDisclosure();
  const [isLinking, linking] = useDisclosure();
  const notify = (key: 'posted' | 'voided' | 'proformaIssued') => () =>
    showSuccessToast(t(`ar.invoiceDetail.notifications.${key}`));

  const posting = useChange(invoiceChanges.postInvoice, {
    onDone({ credit_warning }) {
      onWarning(credit_warning ?? null);
      notify('posted')();
    },
    onFailure: toastFailure,
  });
  const voidChange = useChange(invoiceChanges.voidInvoice, {
    onDone: notify('voided'),
    onFailure: toastFailure,
  });
  const issuing = useChange(invoiceChanges.issueInvoice, {
    onDone: notify('proformaIssued'),
    onFailure: toastFailure,
  });
  const converting = useChange(invoiceChanges.convertProforma, {
    onDone(created) {
      showSuccessToast(t('ar.invoiceDetail.notifications.standardInvoiceCreated', { id: created.id }));
      void navigate(`/invoices/${created.id}`, { replace: true });
    },
  });
  const { failed: failedConversion } = converting;
  const generating = useChange(einvoiceChanges.generateEinvoice, {
    onDone: ({ status, external_ref, id: documentId }) =>
      showSuccessToast(
        t('ar.invoiceDetail.notifications.eInvoiceGenerated', { status, ref: external_ref || documentId }),
      ),
    onFailure: toastFailure,
  });
  const pdf = useChange(fetchPdf, {
    onDone({ blob, name }) {
      openInNewTab(URL.createObjectURL(blob));
      saveBlob(blob, name);
    },
    onFailure: toastFailure,
  });

  const buttons: Record<InvoiceAction, ReactNode> = {
    post: t('common.actions.post'),
    void: t('common.actions.void'),
    issue: t('ar.invoiceDetail.issue'),
    convert: t('ar.invoiceDetail.convertToStandard'),
    send: t('ar.send'),
    'payment-link': t('ar.invoiceDetail.paymentLink'),
    'e-invoice': <EInvoiceLabel invoiceId={id} />,
  };
  const buttonProps: Record<InvoiceAction, ButtonProps & { onClick(): void }> = {
    post: { loading: posting.isPending, onClick: () => posting.press(id) },
    void: { loading: voidChange.isPending, onClick: voiding.open, c: 'var(--bv-danger)' },
    issue: { loading: issuing.isPending, onClick: () => issuing.press(id) },
    convert: { loading: converting.isPending, onClick: () => converting.press({ id, post: postsConverted }) },
    send: { onClick: sending.open },
    'payment-link': { onClick: linking.open },
    'e-invoice': { loading: generating.isPending, onClick: () => generating.press(id) },
  };
  const available = invoiceActions(invoice);
  const main = mainAction(available);

  return (
    <>
      <Group gap="sm">
        {available.map((action) => (
          <Button key={action} variant={action === main ? 'filled' : 'default'} {...buttonProps[action]}>
            {buttons[action]}
          </Button>
        ))}
        <Button loading={pdf.isPending} onClick={() => pdf.press(id)}>
          {t('ar.invoiceDetail.pdf')}
        </Button>
      </Group>
      {/* After a lost response, a converted pro-forma has no button any more. The retry finds the invoice. */}
      <FailureAlert
        error={converting.error}
        onRetry={failedConversion && (() => converting.press(failedConversion))}
      />
      <VoidDialog
        invoice={invoice}
        docNo={docNo}
        opened={isVoiding}
        onClose={voiding.close}
        onVoid={() => voidChange.press(id)}
      />
      <SendDialog invoiceId={id} opened={isSending} onClose={sending.close} />
      <PaymentLinkDialog invoiceId={id} opened={isLinking} onClose={linking.close} />
    </>
  );
}

/** The button's label with the status of the electronic invoice. */
function EInvoiceLabel({ invoiceId }: { invoiceId: number }) {
  const { t } = useTranslation();
  const documents = useQuery(einvoiceQueries.list());
  const status = documents.data?.find(({ invoice_id }) => invoice_id === invoiceId)?.status;
  return status ? t('ar.invoiceDetail.eInvoice.status', { status }) : t('ar.invoiceDetail.eInvoice.generate');
}
