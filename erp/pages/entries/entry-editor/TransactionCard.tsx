import { SegmentedControl, Stack } from '@mantine/core';
import IconArrowDownLeft from '@tabler/icons-react/icons/IconArrowDownLeft';
import IconArrowsLeftRight from '@tabler/icons-react/icons/IconArrowsLeftRight';
import IconArrowUpRight from '@tabler/icons-react/icons/IconArrowUpRight';
import type { RefObject } from 'react';
import { NumberField } from '../../../../common/office/NumberField';
import { PageCard } from '../../../../common/office/PageCard';
import { useTranslation } from '../../../frame/useTranslation';
import { DateField } from '../../../shared/DateField';
import { CategoryField } from './CategoryField';
import classes from './EntryForm.module.css';
import type { EntryValues } from './entryDraft';
import { ItemFields } from './ItemFields';
import type { EntryFormState } from './useEntryForm';

const TYPES = { expense: IconArrowUpRight, income: IconArrowDownLeft, transfer: IconArrowsLeftRight };

interface TransactionCardProps {
  form: EntryFormState;
  amountRef?: RefObject<HTMLInputElement | null>;
}

/** The main fields of an entry: type, date, amount and category. */
export function TransactionCard({ form, amountRef }: TransactionCardProps) {
  const { t } = useTranslation();
  const { values, set, entry } = form;
  return (
    <PageCard title={t('entries.create.transactionDetails')}>
      <Stack gap="md">
        <SegmentedControl
          fullWidth
          className={classes.choices}
          aria-label={t('common.field.type')}
          disabled={entry !== null}
          data={Object.entries(TYPES).map(([value, Icon]) => ({
            value,
            label: (
              <span className={classes.type}>
                <Icon size={16} stroke={1.6} aria-hidden />
                {t(`entries.entryType.${value as EntryValues['etype']}`)}
              </span>
            ),
          }))}
          value={values.etype}
          onChange={(etype) => set({ etype: etype as EntryValues['etype'] })}
        />
        <div className={classes.pair}>
          <DateField
            required
            className={classes.large}
            label={t('common.field.date')}
            disabled={entry !== null}
            value={values.entry_date}
            onChange={(day) => set({ entry_date: day })}
            error={form.errorOf('entry_date')}
          />
          <NumberField
            ref={amountRef}
            autoFocus
            required
            className={`${classes.large} ${classes.amount}`}
            label={t('common.field.amountWithCurrency')}
            placeholder={t('entries.create.amountInputPlaceholder')}
            value={values.amount}
            onChange={(amount) => set({ amount })}
            error={form.errorOf('amount')}
          />
        </div>
        {values.etype !== 'transfer' && <CategoryField form={form} kind={values.etype} />}
        {values.etype === 'expense' && <ItemFields form={form} />}
      </Stack>
    </PageCard>
  );
}
