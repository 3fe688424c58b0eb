import { Card, Group, SegmentedControl, Text } from '@mantine/core';
import { keepPreviousData } from '@tanstack/react-query';
import { useState } from 'react';
import { Ltr } from '../../../../common/office/Ltr';
import { ListTable } from '../../../../common/office/table/ListTable';
import type { ListColumn } from '../../../../common/office/table/list';
import { useColumns } from '../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../common/office/table/useListAddress';
import { useWholeList } from '../../../../common/office/table/useWholeList';
import type { DateRange } from '../../../api/company';
import { type PartyHistoryLine, partyQueries } from '../../../api/parties';
import { t, useTranslation } from '../../../frame/useTranslation';
import { RangeField } from '../../../shared/figures/RangeField';
import { MoneyText } from '../../../shared/MoneyText';
import { PLAIN_LIST } from '../../../shared/plainList';
import classes from './party.module.css';

type Line = PartyHistoryLine & { id: number };

/** On phones, debit and credit are stacked, without column headings. */
const money = (side: 'debit' | 'credit', line: number): ListColumn<Line> => ({
  key: side,
  label: () => t(`common.field.${side}`),
  width: 130,
  end: true,
  phone: [line, 'end'],
  cell: (row) => (
    <>
      <span className={classes.side}>{t(`common.field.${side}`)} </span>
      <MoneyText value={row[side]} />
    </>
  ),
});

const COLUMNS: ListColumn<Line>[] = [
  {
    key: 'entry_date',
    label: () => t('common.field.date'),
    width: 110,
    phone: [2, 'start'],
    cell: ({ entry_date }) => <Ltr>{entry_date}</Ltr>,
  },
  {
    key: 'account_code',
    label: () => t('common.field.account'),
    width: 160,
    phone: [3, 'start'],
    cell: ({ account_code, account_kind }) => (
      <Ltr>
        {account_code} ({account_kind})
      </Ltr>
    ),
  },
  money('debit', 1),
  money('credit', 2),
  {
    key: 'memo',
    label: () => t('common.field.memo'),
    width: 320,
    phone: [1, 'start'],
    cell: ({ memo }) => (
      <Text lineClamp={1} dir="auto" title={memo ?? undefined}>
        {memo || '—'}
      </Text>
    ),
  },
];

interface HistoryProps {
  id: number;
  range: DateRange;
  onRange(range: DateRange): void;
}

/** The journal lines that concern the party, or the money lines of its transactions. */
export function History({ id, range, onRange }: HistoryProps) {
  const { t } = useTranslation();
  const [view, setView] = useState<'money_owner' | 'entrant'>('money_owner');
  const lines = { ...partyQueries.history(id, { view, ...range }), placeholderData: keepPreviousData };
  const list = useWholeList(useListAddress(PLAIN_LIST), lines);
  return (
    <>
      <Card padding="md">
        <Group align="flex-end" gap="md">
          <SegmentedControl
            value={view}
            onChange={setView}
            data={[
              { value: 'money_owner', label: t('party.detail.historyView.moneyOwner') },
              { value: 'entrant', label: t('party.detail.historyView.entrant') },
            ]}
          />
          <RangeField label={t('party.detail.historyView.dateRangeLabel')} range={range} onChange={onRange} />
        </Group>
      </Card>
      <Card padding={0}>
        <ListTable
          list={list}
          columns={useColumns('party-history', COLUMNS)}
          rowName={({ entry_date, memo }) => `${entry_date} ${memo ?? ''}`}
          texts={{
            empty: t('party.detail.noJournalLinesTitle'),
            failed: t('party.detail.journalLoadError'),
            many: t('party.detail.linesLabel'),
          }}
        />
      </Card>
    </>
  );
}
