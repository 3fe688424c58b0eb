import { Button, SegmentedControl, Select } from '@mantine/core';
import IconArrowBackUp from '@tabler/icons-react/icons/IconArrowBackUp';
import IconFilter from '@tabler/icons-react/icons/IconFilter';
import { useState } from 'react';
import { SearchField } from '../../../../common/office/table/SearchField';
import type { ListAddress } from '../../../../common/office/table/useListAddress';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { readNumber } from '../../../../common/values/readNumber';
import { useTranslation } from '../../../frame/useTranslation';
import { RangeField } from '../../../shared/figures/RangeField';
import { CategorySelect } from '../../../shared/pickers/CategorySelect';
import classes from './EntryFilters.module.css';
import { type EntryView, PAGE_SIZES, QUICK_RANGES, type QuickRange } from './listFilter';

const RANGE_NAMES = {
  today: 'common.dateRange.today',
  week: 'common.dateRange.thisWeek',
  month: 'common.dateRange.thisMonth',
  custom: 'common.dateRange.custom',
} as const satisfies Record<QuickRange, string>;

/** Phones only show the date filter. The others are collapsed below it. */
export function EntryFilters({ address }: { address: ListAddress<EntryView> }) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const [isOpen, setIsOpen] = useState(false);
  const { view, set } = address;
  const amountField = (name: 'amount_min' | 'amount_max', sign: string, placeholder: string) => (
    <SearchField
      className={classes.amount}
      leftSection={null}
      type="text"
      inputMode="decimal"
      label={`${t('common.field.amount')} ${sign}`}
      placeholder={placeholder}
      value={view[name]}
      error={readNumber(view[name]).fault && t('common.validation.invalidAmount')}
      onChange={(text) => set({ [name]: readNumber(text).digits ?? text })}
    />
  );
  return (
    <div className={classes.filters}>
      <SegmentedControl
        aria-label={t('common.dateRange.label')}
        className={classes.quick}
        data={QUICK_RANGES.map((value) => ({ value, label: t(RANGE_NAMES[value]) }))}
        value={view.quick}
        onChange={(quick) => set({ quick, date_from: '', date_to: '' })}
      />
      {view.quick === 'custom' && (
        <RangeField
          range={view}
          onChange={({ date_from = '', date_to = '' }) => set({ date_from, date_to })}
        />
      )}
      {isPhone && (
        <Button
          variant="subtle"
          className={classes.more}
          aria-expanded={isOpen}
          leftSection={<IconFilter size={16} stroke={1.6} />}
          onClick={() => setIsOpen(!isOpen)}
        >
          {t('entries.list.moreFilters')}
        </Button>
      )}
      {(!isPhone || isOpen) && (
        <>
          <CategorySelect
            actsAtOnce
            className={classes.category}
            label={t('common.field.category')}
            placeholder={t('common.option.all')}
            value={view.category_id || null}
            onChange={(id) => set({ category_id: id ?? 0 })}
          />
          {amountField('amount_min', '≥', t('entries.list.minPlaceholder'))}
          {amountField('amount_max', '≤', t('entries.list.maxPlaceholder'))}
          <Select
            className={classes.size}
            allowDeselect={false}
            label={t('common.option.perPage')}
            data={PAGE_SIZES.map(String)}
            value={String(view.page_size)}
            onChange={(size) => set({ page_size: Number(size) })}
          />
        </>
      )}
      {address.isFiltered && (
        <Button
          variant="subtle"
          leftSection={<IconArrowBackUp size={16} stroke={1.6} />}
          onClick={address.clear}
        >
          {t('common.clearFilters')}
        </Button>
      )}
    </div>
  );
}
