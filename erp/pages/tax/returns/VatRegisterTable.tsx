import { Text } from '@mantine/core';
import { useInfiniteScroll } from '../../../../common/loading/useInfiniteScroll';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import type { VatRegisterRow } from '../../../api/treasury/tax';
import { useTranslation } from '../../../frame/useTranslation';
import { DocumentLink } from '../../../shared/DocumentLink';
import { amountColumn } from '../../../shared/figures/amountColumn';

const NAMES = { invoice: 'invoice', vendor_bill: 'bill' } as const;

export function VatRegisterTable({ rows }: { rows: readonly VatRegisterRow[] }) {
  const { t } = useTranslation();
  const { shown, end } = useInfiniteScroll(rows.length);
  const nameOf = (type: string) => t(`common.field.${NAMES[type as keyof typeof NAMES] ?? 'document'}`);
  return (
    <>
      <DataTable
        minWidth={860}
        empty={t('tax.returns.registerTable.noRows')}
        rows={rows.slice(0, shown).map((row, index) => ({
          ...row,
          id: `${row.source_type}-${row.source_id}-${row.line_no}-${index}`,
        }))}
        columns={[
          {
            head: t('common.field.date'),
            phone: [2, 'start'],
            width: 104,
            cell: ({ date }) => <Ltr>{date}</Ltr>,
          },
          {
            head: t('common.field.party'),
            phone: [1, 'start'],
            cell: ({ party_name, party_bin, party_address }) => (
              <div>
                <Text fw={600} size="sm">
                  <bdi>{party_name}</bdi>
                </Text>
                <Text size="xs" c="dimmed">
                  {[party_bin && `BIN: ${party_bin}`, party_address].filter(Boolean).join(' · ') || '—'}
                </Text>
              </div>
            ),
          },
          {
            head: t('tax.returns.registerTable.challan'),
            phone: [2, 'next'],
            cell: ({ mushak_challan_no }) => (mushak_challan_no ? <Ltr>{mushak_challan_no}</Ltr> : '—'),
          },
          {
            head: t('common.field.description'),
            phone: [3, 'start'],
            cell: ({ description, source_type, source_id }) => (
              <div>
                <Text size="sm" lineClamp={2} dir="auto">
                  {description}
                </Text>
                <Text size="xs" c="dimmed">
                  <DocumentLink type={source_type} id={source_id}>
                    {nameOf(source_type)} #{source_id}
                  </DocumentLink>
                </Text>
              </div>
            ),
          },
          {
            head: t('common.field.item'),
            phone: [4, 'start'],
            cell: ({ hs_code, qty, unit, rate_pct }) => (
              <Text size="xs" c="dimmed">
                <Ltr>{`HS: ${hs_code ?? '—'} · ${qty} ${unit} @ ${rate_pct}`}</Ltr>
              </Text>
            ),
          },
          amountColumn(t('tax.returns.registerTable.taxable'), rows, ({ taxable_value }) => taxable_value, [
            4,
            'end',
            'named',
          ]),
          amountColumn(t('tax.returns.rateBandTable.vat'), rows, ({ vat_amount }) => vat_amount, [1, 'end']),
          {
            head: t('common.field.journalEntry'),
            phone: [2, 'end', 'named'],
            end: true,
            cell: ({ journal_entry_id }) => journal_entry_id ?? '—',
          },
        ]}
      />
      {end && <div ref={end} />}
    </>
  );
}
