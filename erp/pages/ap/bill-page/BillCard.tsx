import { Anchor, Card, Group, Stack, Text, Title } from '@mantine/core';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import type { Bill } from '../../../api/purchases/bills';
import { useTranslation } from '../../../frame/useTranslation';
import { MoneyText } from '../../../shared/MoneyText';
import { usePartyName } from '../../../shared/parties/usePartyName';
import { StatusBadge } from '../../../shared/StatusBadge';
import { billDocTypeLabel, billStatusLabel } from '../shared/billLabels';
import { BillActions } from './BillActions';

/** Vendor, amount, due date and actions of a bill. */
export function BillCard({ bill }: { bill: Bill }) {
  const { t } = useTranslation();
  const { id, status, doc_type, due_date, vendor_invoice_no, origin_bill_id, journal_entry_id } = bill;
  const name = bill.doc_no || t('ap.detail.draftWithId', { id });
  return (
    <Card component="section" aria-label={name} padding="lg">
      <Stack>
        <Group justify="space-between" align="start" gap="sm">
          <div>
            <Group gap={8}>
              <Title order={2}>
                <Ltr>{name}</Ltr>
              </Title>
              <StatusBadge status={status} label={billStatusLabel(status)} />
              <StatusBadge status={doc_type} label={billDocTypeLabel(doc_type)} />
              {bill.payment_hold && (
                <StatusBadge
                  status="warning"
                  label={t('ap.detail.holdLabel', { reason: bill.payment_hold_reason || '—' })}
                />
              )}
            </Group>
            <Text mt={4} c="dimmed">
              {bill.party_id !== null && (
                <>
                  <Vendor id={bill.party_id} /> ·{' '}
                </>
              )}
              <Ltr>{bill.bill_date}</Ltr>
              {due_date && (
                <>
                  {' · '}
                  <span style={{ whiteSpace: 'nowrap' }}>{t('ap.detail.dueLabel', { date: due_date })}</span>
                </>
              )}
              {vendor_invoice_no && <> · {t('ap.detail.invLabel', { number: vendor_invoice_no })}</>}
            </Text>
            {origin_bill_id !== null && (
              <Text>
                {t('ap.detail.originLabel')}{' '}
                <Anchor component={Link} to={`/ap/bills/${origin_bill_id}`}>
                  {t('ap.detail.billWithId', { id: origin_bill_id })}
                </Anchor>
              </Text>
            )}
          </div>
          <div>
            <Text fz={26} fw={700} lh={1.3}>
              <MoneyText value={bill.grand_total} suffix="BDT" />
            </Text>
            <Text ta={{ sm: 'end' }}>
              {t('ap.table.due')}: <MoneyText value={bill.amount_due} suffix="BDT" />
            </Text>
          </div>
        </Group>
        <BillActions bill={bill} />
        {journal_entry_id !== null && (
          <Text c="dimmed">{t('ap.detail.journalEntry', { id: journal_entry_id })}</Text>
        )}
      </Stack>
    </Card>
  );
}

const Vendor = ({ id }: { id: number }) => (
  <Text span fw={600} c="var(--bv-text-primary)">
    <bdi>{usePartyName(id)}</bdi>
  </Text>
);
