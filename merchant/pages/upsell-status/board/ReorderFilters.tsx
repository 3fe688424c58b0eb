import { NativeSelect } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { useUpsellBoard } from './useUpsellBoard';

const DATE_RANGES = [
  ['all', 'upsellStatus.dateRangeAll'],
  ['today', 'upsellStatus.dateRangeToday'],
  ['yesterday', 'upsellStatus.dateRangeYesterday'],
  ['last_week', 'upsellStatus.dateRangeLastWeek'],
  ['last_14_days', 'upsellStatus.dateRangeLast14Days'],
  ['last_month', 'upsellStatus.dateRangeLastMonth'],
] as const;

export function ReorderFilters({
  view,
  set,
}: Pick<ReturnType<typeof useUpsellBoard>['address'], 'view' | 'set'>) {
  const { t } = useTranslation();
  return (
    <>
      <NativeSelect
        label={t('upsellStatus.dateRangeLabel')}
        value={view.date_range}
        onChange={(event) => set({ date_range: event.currentTarget.value })}
        data={DATE_RANGES.map(([value, label]) => ({ value, label: t(label) }))}
      />
      <NativeSelect
        label={t('upsellStatus.sortBy')}
        value={view.sort}
        onChange={(event) => set({ sort: event.currentTarget.value })}
        data={[
          { value: 'recent', label: t('upsellStatus.sortRecent') },
          { value: 'top', label: t('upsellStatus.sortTop') },
        ]}
      />
    </>
  );
}
