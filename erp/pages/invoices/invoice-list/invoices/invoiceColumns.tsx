import { ActionIcon, Anchor, Badge, Group, Text } from '@mantine/core';
import IconEye from '@tabler/icons-react/icons/IconEye';
import { Link } from 'react-router';
import { Ltr } from '../../../../../common/office/Ltr';
import type { ListColumn } from '../../../../../common/office/table/list';
import { useToday } from '../../../../../common/values/useToday';
import type { Invoice } from '../../../../api/sales/invoices';
import { t, useTranslation } from '../../../../frame/useTranslation';
import { MoneyText } from '../../../../shared/MoneyText';
import { PartyAvatar } from '../../../../shared/parties/PartyAvatar';
import { usePartyName } from '../../../../shared/parties/usePartyName';
import { RowMark } from '../../../../shared/RowMark';
import classes from '../rows.module.css';
import { daysLate, invoiceAgingStatus, payableBy } from './invoiceAging';

const useAging = (invoice: Invoice) => invoiceAgingStatus(daysLate(invoice, useToday()), t);

/** The colour without its shade, which is only for borders: text and badges just take the colour. */
const plain = (color: string) => color.split('.')[0] as string;

export const invoiceName = ({ doc_no, id }: Pick<Invoice, 'doc_no' | 'id'>) => doc_no || `#${id}`;

function Customer({ invoice }: { invoice: Invoice }) {
  const { t } = useTranslation();
  const name = usePartyName(invoice.party_id);
  const { color, days } = useAging(invoice);
  return (
    <Group gap="sm" wrap="nowrap">
      <RowMark color={color} />
      <div className={classes.onDesk}>
        <PartyAvatar name={name} color={days > 0 ? 'orange' : 'blue'} />
      </div>
      <div>
        <Text fw={600} dir="auto">
          {name}
        </Text>
        {/* Phones only show the type if it isn't a standard invoice. */}
        <Text size="xs" c="dimmed" className={invoice.doc_type === 'standard' ? classes.onDesk : undefined}>
          {t(`ar.docType.${invoice.doc_type}`, { defaultValue: invoice.doc_type })}
        </Text>
      </div>
    </Group>
  );
}

function Day({ invoice }: { invoice: Invoice }) {
  const { days, color } = useAging(invoice);
  return (
    <Text
      span
      ff="monospace"
      fz={13}
      style={{ whiteSpace: 'nowrap' }}
      c={days > 0 ? `var(--mantine-color-${plain(color)}-text)` : undefined}
    >
      <Ltr>{payableBy(invoice)}</Ltr>
    </Text>
  );
}

function Lateness({ invoice }: { invoice: Invoice }) {
  const { label, color } = useAging(invoice);
  return <Badge color={plain(color)}>{label}</Badge>;
}

export const INVOICE_COLUMNS: ListColumn<Invoice>[] = [
  {
    key: 'party_id',
    label: () => t('ar.customer'),
    width: 270,
    stays: 'start',
    phone: [1, 'start'],
    cell: (invoice) => <Customer invoice={invoice} />,
  },
  {
    key: 'doc_no',
    label: () => t('ar.number'),
    width: 120,
    phone: [2, 'start'],
    cell: (invoice) => (
      <>
        <Anchor component={Link} to={`/invoices/${invoice.id}`} ff="monospace" fz={13}>
          <Ltr>{invoiceName(invoice)}</Ltr>
        </Anchor>
        <span className={classes.onPhone}>
          {' · '}
          <Day invoice={invoice} />
        </span>
      </>
    ),
  },
  {
    key: 'due_date',
    label: () => t('common.field.date'),
    width: 120,
    cell: (invoice) => <Day invoice={invoice} />,
  },
  {
    key: 'grand_total',
    label: () => t('common.field.total'),
    width: 150,
    end: true,
    phone: [1, 'end'],
    cell: ({ grand_total }) => (
      <b>
        <MoneyText value={grand_total} suffix="BDT" decimals={2} />
      </b>
    ),
  },
  {
    key: 'status',
    label: () => t('common.field.status'),
    width: 140,
    phone: [2, 'end'],
    cell: (invoice) => <Lateness invoice={invoice} />,
  },
  {
    key: 'actions',
    label: () => t('common.field.actions'),
    width: 80,
    end: true,
    cell: (invoice) => (
      <ActionIcon
        component={Link}
        to={`/invoices/${invoice.id}`}
        size={30}
        aria-label={`${t('common.actions.view')}: ${invoiceName(invoice)}`}
      >
        <IconEye size={18} stroke={1.6} />
      </ActionIcon>
    ),
  },
];
