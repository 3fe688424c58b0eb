import { Alert, Button, Stack } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import { useQuery } from '@tanstack/react-query';
import { Link, useParams } from 'react-router';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageHead } from '../../../../common/office/PageHead';
import { type Invoice, invoiceQueries } from '../../../api/sales/invoices';
import { useTranslation } from '../../../frame/useTranslation';
import { PartyNamesError } from '../../../shared/parties/PartyNamesError';
import { InvoiceCard } from './InvoiceCard';
import { InvoiceLines } from './InvoiceLines';
import { PaymentLinks } from './PaymentLinks';
import { RevenueCard } from './RevenueCard';

export default function InvoiceDetailPage() {
  const { t } = useTranslation();
  const id = Number(useParams().invoiceId);
  if (Number.isFinite(id)) return <InvoiceById key={id} id={id} />;
  return (
    <Alert color="red" title={t('ar.invoiceDetail.invalidTitle')}>
      {t('ar.invoiceDetail.invalidDescription')}
    </Alert>
  );
}

/** An invoice, credit note or pro-forma with all its details and actions. */
function InvoiceById({ id }: { id: number }) {
  const { t } = useTranslation();
  const query = useQuery(invoiceQueries.detail(id));
  const docNoOf = ({ doc_no }: Invoice) => doc_no || t('ar.invoiceDetail.docNoDraft', { id });
  return (
    <Stack className="erp-page">
      <PageHead
        title={t('ar.invoice')}
        note={
          query.data &&
          t('ar.invoiceDetail.docNumberDescription', {
            docType: t(`ar.docType.${query.data.doc_type}`, { defaultValue: query.data.doc_type }),
            docNo: docNoOf(query.data),
          })
        }
      >
        <Button
          component={Link}
          to="/invoices"
          leftSection={<IconArrowLeft size={16} stroke={1.6} className="erp-arrow" />}
        >
          {t('ar.invoiceDetail.backToInvoices')}
        </Button>
      </PageHead>
      <Loaded query={query} failedTitle={t('ar.invoiceDetail.errorTitle')}>
        {(invoice) => (
          <Stack>
            <PartyNamesError />
            <InvoiceCard invoice={invoice} docNo={docNoOf(invoice)} />
            {invoice.doc_type === 'standard' && <RevenueCard invoice={invoice} />}
            <InvoiceLines lines={invoice.lines} />
            <PaymentLinks invoice={invoice} />
          </Stack>
        )}
      </Loaded>
    </Stack>
  );
}
