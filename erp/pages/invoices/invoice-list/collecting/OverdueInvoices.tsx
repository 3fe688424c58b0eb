import { Anchor, Checkbox, Group } from '@mantine/core';
import { createContext, use, useMemo } from 'react';
import { Link } from 'react-router';
import type { DunningItem } from '../../../../api/sales/collecting';
import { useTranslation } from '../../../../frame/useTranslation';
import { latenessColor } from '../../../../shared/figures/aging';
import { FigureTable } from '../../../../shared/figures/FigureTable';
import type { FigureColumn } from '../../../../shared/figures/figureColumn';
import { PrintedReport, PrintedTable } from '../../../../shared/figures/PrintedReport';
import { StatusBadge } from '../../../../shared/StatusBadge';

interface InvoiceSelection {
  chosen: readonly number[];
  onChoose(invoiceIds: readonly number[]): void;
}
const SelectionContext = createContext<InvoiceSelection>({ chosen: [], onChoose: () => undefined });

const nameOf = ({ doc_no, invoice_id }: DunningItem) => doc_no || `#${invoice_id}`;

interface OverdueInvoicesProps extends InvoiceSelection {
  items: readonly DunningItem[];
  asOf: string;
}

/** The overdue invoices, which can be selected for a reminder. */
export function OverdueInvoices({ items, asOf, ...choice }: OverdueInvoicesProps) {
  const { t } = useTranslation();
  const columns = useMemo(
    (): FigureColumn<DunningItem>[] => [
      {
        key: 'invoice',
        head: t('ar.invoice'),
        width: '150px',
        text: nameOf,
        cell: (item) => <InvoiceCell item={item} />,
        phone: [1, 'start'],
      },
      {
        key: 'customer',
        head: t('ar.customer'),
        width: 'minmax(180px, 1fr)',
        text: ({ party_name }) => party_name,
        cell: ({ party_name, party_email }) => (
          <Group gap={8}>
            <bdi>{party_name}</bdi>
            {!party_email && <StatusBadge status="no email" label={t('ar.dunningTab.noEmail')} />}
          </Group>
        ),
        phone: [2, 'start'],
        isName: true,
      },
      {
        key: 'day',
        head: t('ar.dueDate'),
        width: '110px',
        text: ({ due_date }) => due_date,
        phone: [2, 'end'],
        isCode: true,
      },
      {
        key: 'days',
        head: t('common.field.days'),
        width: '64px',
        text: ({ days_overdue }) => String(days_overdue),
        align: 'center',
      },
      {
        key: 'amount',
        head: t('ar.due'),
        width: '140px',
        amount: ({ amount_due }) => amount_due,
        phone: [1, 'end'],
      },
    ],
    [t],
  );
  return (
    <SelectionContext value={choice}>
      <FigureTable
        label={t('ar.tabs.dunning')}
        columns={columns}
        rows={items}
        mark={({ days_overdue }) => latenessColor(days_overdue)}
      />
      <PrintedReport title={`${t('ar.page.title')}: ${t('ar.tabs.dunning')}`} period={asOf}>
        <PrintedTable columns={columns} rows={items} />
      </PrintedReport>
    </SelectionContext>
  );
}

function InvoiceCell({ item }: { item: DunningItem }) {
  const { chosen, onChoose } = use(SelectionContext);
  const { invoice_id: id } = item;
  return (
    <Group gap="sm" wrap="nowrap">
      <Checkbox
        aria-label={nameOf(item)}
        checked={chosen.includes(id)}
        onChange={(event) =>
          onChoose(event.currentTarget.checked ? [...chosen, id] : chosen.filter((one) => one !== id))
        }
      />
      <Anchor component={Link} to={`/invoices/${id}`} ff="monospace" fz={13}>
        <bdi dir="ltr">{nameOf(item)}</bdi>
      </Anchor>
    </Group>
  );
}
