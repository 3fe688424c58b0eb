import { ActionIcon, Badge, Group, Text, ThemeIcon, UnstyledButton } from '@mantine/core';
import IconArrowDownLeft from '@tabler/icons-react/icons/IconArrowDownLeft';
import IconArrowsLeftRight from '@tabler/icons-react/icons/IconArrowsLeftRight';
import IconArrowUpRight from '@tabler/icons-react/icons/IconArrowUpRight';
import IconEye from '@tabler/icons-react/icons/IconEye';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import { createContext, use } from 'react';
import { Link } from 'react-router';
import type { ListColumn } from '../../../../common/office/table/list';
import type { EntryRow } from '../../../api/books/entries';
import { t } from '../../../frame/useTranslation';
import { MoneyText } from '../../../shared/MoneyText';
import { PartyAvatar } from '../../../shared/parties/PartyAvatar';
import { RowMark } from '../../../shared/RowMark';
import { StatusBadge } from '../../../shared/StatusBadge';
import { isEditable } from '../shared/isEditable';
import { useFromList } from '../shared/listPath';
import classes from './entryColumns.module.css';

/** What the rows need from their page. */
export const Page = createContext<{ decimals: number; showHistory(id: number): void }>({
  decimals: 0,
  showHistory: () => undefined,
});

const colorOf = ({ etype }: EntryRow) => (etype === 'expense' ? 'red' : 'teal');

const TYPE_ICONS = {
  expense: IconArrowUpRight,
  loan_out: IconArrowUpRight,
  income: IconArrowDownLeft,
  loan_in: IconArrowDownLeft,
  transfer: IconArrowsLeftRight,
};

/** Date and type. On phones also party, category and description, as the other columns don't fit. */
function First({ entry }: { entry: EntryRow }) {
  const { id, etype, entry_date, party_name, category_name, description } = entry;
  const state = useFromList();
  const Icon = TYPE_ICONS[etype] ?? IconArrowsLeftRight;
  const type = t(`entries.entryType.${etype}`);
  return (
    <div className={classes.first}>
      <RowMark color={colorOf(entry)} />
      <ThemeIcon variant="light" radius="xl" size={30} color={colorOf(entry)} aria-hidden>
        <Icon size={16} stroke={1.6} />
      </ThemeIcon>
      <div className={classes.desk}>
        <span className={classes.day}>{entry_date}</span>
        <small>{type}</small>
      </div>
      <div className={classes.phone}>
        <Link to={`/entries/${id}`} state={state} dir="auto">
          {party_name || category_name || type}
        </Link>
        <small dir="auto">
          <bdi className={classes.day}>{entry_date.slice(5)}</bdi> · {description || type}
        </small>
      </div>
    </div>
  );
}

function Status({ entry }: { entry: EntryRow }) {
  const { showHistory } = use(Page);
  return (
    <Group gap={6} justify="flex-start">
      <StatusBadge status={entry.status} label={t(`entries.status.${entry.status}`)} />
      {entry.is_edited && (
        <UnstyledButton
          aria-label={`${t('entries.list.historyTitle')}: v${entry.current_version}`}
          onClick={() => showHistory(entry.id)}
          className={classes.version}
        >
          <Badge variant="outline">v{entry.current_version}</Badge>
        </UnstyledButton>
      )}
    </Group>
  );
}

function Amount({ entry }: { entry: EntryRow }) {
  const { decimals } = use(Page);
  const isSpent = entry.etype === 'expense';
  return (
    <>
      <Text fw={700} component="div">
        <MoneyText
          value={isSpent ? `-${entry.amount}` : entry.amount}
          tone={isSpent ? 'negative' : 'positive'}
          showSign
          suffix={entry.currency_code}
          decimals={decimals}
        />
      </Text>
      <div className={classes.belowAmount}>
        <Status entry={entry} />
      </div>
    </>
  );
}

function Actions({ entry }: { entry: EntryRow }) {
  const state = useFromList();
  return (
    <Group gap={4} justify="flex-end" wrap="nowrap">
      {isEditable(entry) && (
        <ActionIcon
          component={Link}
          to={`/entries/${entry.id}/edit`}
          state={state}
          size={30}
          aria-label={t('common.actions.edit')}
          title={t('common.actions.edit')}
        >
          <IconPencil size={18} stroke={1.6} />
        </ActionIcon>
      )}
      <ActionIcon
        component={Link}
        to={`/entries/${entry.id}`}
        state={state}
        size={30}
        aria-label={t('common.actions.view')}
        title={t('common.actions.view')}
      >
        <IconEye size={18} stroke={1.6} />
      </ActionIcon>
    </Group>
  );
}

const orDash = (text: string) => <bdi>{text || '—'}</bdi>;

export const ENTRY_COLUMNS: ListColumn<EntryRow>[] = [
  {
    key: 'entry_date',
    label: () => t('common.field.date'),
    width: 150,
    stays: 'start',
    phone: [1, 'start'],
    cell: (entry) => <First entry={entry} />,
  },
  {
    key: 'party_name',
    label: () => t('common.field.party'),
    width: 190,
    cell: (entry) => (
      <Group gap="sm" wrap="nowrap" c={entry.party_name ? undefined : 'dimmed'}>
        <PartyAvatar name={entry.party_name || '—'} color={entry.etype === 'expense' ? 'orange' : 'blue'} />
        <Text fw={600}>{orDash(entry.party_name)}</Text>
      </Group>
    ),
  },
  {
    key: 'category_name',
    label: () => t('common.field.category'),
    width: 140,
    cell: ({ category_name }) => orDash(category_name),
  },
  {
    key: 'description',
    label: () => t('common.field.description'),
    width: 200,
    cell: ({ description }) => (
      <Text truncate title={description}>
        {orDash(description)}
      </Text>
    ),
  },
  {
    key: 'amount',
    label: () => t('common.field.amount'),
    width: 165,
    end: true,
    phone: [1, 'end'],
    cell: (entry) => <Amount entry={entry} />,
  },
  {
    key: 'status',
    label: () => t('common.field.status'),
    width: 112,
    holdsControls: true,
    cell: (entry) => <Status entry={entry} />,
  },
  {
    key: 'actions',
    label: () => t('common.field.actions'),
    width: 90,
    end: true,
    holdsControls: true,
    cell: (entry) => <Actions entry={entry} />,
  },
];
