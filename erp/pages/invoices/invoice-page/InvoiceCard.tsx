import { Alert, Card, Checkbox, Divider, Group, Stack, Text, Title } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Ltr } from '../../../../common/office/Ltr';
import { projectLabel, projectQueries } from '../../../api/books/projects';
import type { CreditWarning, Invoice } from '../../../api/sales/invoices';
import { useTranslation } from '../../../frame/useTranslation';
import { MoneyText } from '../../../shared/MoneyText';
import { usePartyName } from '../../../shared/parties/usePartyName';
import { StatusBadge } from '../../../shared/StatusBadge';
import { InvoiceActions } from './InvoiceActions';
import { InvoiceTotals } from './InvoiceTotals';
import { invoiceActions } from './invoiceActions';

/** Customer, dates, actions and totals of an invoice. */
export function InvoiceCard({ invoice, docNo }: { invoice: Invoice; docNo: string }) {
  const { t } = useTranslation();
  const party = usePartyName(invoice.party_id);
  const [warning, setWarning] = useState<CreditWarning | null>(null);
  const [postsOnConvert, setPostsOnConvert] = useState(true);
  const { status, doc_type, due_date, grand_total, reversal_invoices } = invoice;
  return (
    <Card component="section" aria-label={docNo} padding="lg">
      <Stack>
        <Group justify="space-between" align="start" gap="sm">
          <div>
            <Group gap={8}>
              <Title order={2}>
                <Ltr>{docNo}</Ltr>
              </Title>
              <StatusBadge status={status} />
              <StatusBadge
                status={doc_type}
                label={t(`ar.docType.${doc_type}`, { defaultValue: doc_type })}
              />
            </Group>
            <Text mt={4}>
              <Text span fw={600}>
                <bdi>{party}</bdi>
              </Text>
              {' · '}
              <bdi dir="ltr" style={{ whiteSpace: 'nowrap' }}>
                {invoice.invoice_date}
              </bdi>
              {due_date && (
                <bdi style={{ whiteSpace: 'nowrap' }}>
                  {t('ar.invoiceDetail.dueDateSuffix', { date: due_date })}
                </bdi>
              )}
            </Text>
          </div>
          <Text fz={26} fw={700} lh={1.3}>
            <MoneyText value={grand_total} suffix="BDT" />
          </Text>
        </Group>
        <InvoiceActions
          invoice={invoice}
          docNo={docNo}
          postsConverted={postsOnConvert}
          onWarning={setWarning}
        />
        {warning && (
          <Alert color="orange" title={t('ar.invoiceDetail.creditWarning.title')}>
            {t('ar.invoiceDetail.creditWarning.message', {
              limit: warning.credit_limit,
              current: warning.current_exposure,
              proposed: warning.proposed_exposure,
            })}
          </Alert>
        )}
        {status === 'void' && reversal_invoices.length > 0 && (
          <Alert color="blue" title={t('ar.invoiceDetail.voidReversalTitle')}>
            {reversal_invoices.map(({ id, doc_no, journal_entry_id }) => (
              <div key={id}>
                {t('ar.invoiceDetail.voidReversalItem', {
                  docNo: doc_no || id,
                  jeId: journal_entry_id ?? '—',
                })}
              </div>
            ))}
          </Alert>
        )}
        {invoiceActions(invoice).includes('convert') && (
          <Checkbox
            label={t('ar.invoiceDetail.postOnConvert')}
            checked={postsOnConvert}
            onChange={(event) => setPostsOnConvert(event.currentTarget.checked)}
          />
        )}
        <Divider />
        <Group justify="space-between" align="start" gap="lg">
          <Stack gap="xs" style={{ flex: '1 1 240px' }}>
            {invoice.memo && <Fact label={t('ar.memo')}>{invoice.memo}</Fact>}
            {invoice.project_id !== null && <ProjectFact id={invoice.project_id} />}
          </Stack>
          <InvoiceTotals invoice={invoice} />
        </Group>
      </Stack>
    </Card>
  );
}

const Fact = ({ label, children }: { label: string; children: string }) => (
  <Text style={{ overflowWrap: 'anywhere' }}>
    <Text span c="dimmed">
      {label}:
    </Text>{' '}
    <bdi>{children}</bdi>
  </Text>
);

function ProjectFact({ id }: { id: number }) {
  const { t } = useTranslation();
  const project = useQuery(projectQueries.list()).data?.find((one) => one.id === id);
  return <Fact label={t('common.field.project')}>{project ? projectLabel(project) : `#${id}`}</Fact>;
}
