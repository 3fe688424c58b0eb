import { Stack, Text, Textarea } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useRef, useState } from 'react';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { ignoreHeldEnter } from '../../../common/office/form/ignoreHeldEnter';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { PageCard } from '../../../common/office/PageCard';
import { showSuccessToast } from '../../../common/office/toasts';
import { usePersistedState } from '../../../common/session/usePersistedState';
import { today } from '../../../common/values/days';
import { useToday } from '../../../common/values/useToday';
import { type CashCountResult, cashChanges } from '../../api/books/cash';
import { useTranslation } from '../../frame/useTranslation';
import { isValidAmount, normalizeAmount } from '../../shared/amounts';
import { DateField } from '../../shared/DateField';
import { reportPaths } from '../../shared/figures/reportPaths';
import mainActions from '../../shared/MainActions.module.css';
import { monthToDate } from '../../shared/monthToDate';
import { AccountSelect } from '../../shared/pickers/AccountSelect';
import { CountResult } from './CountResult';
import classes from './cash.module.css';
import { FoldedNote } from './FoldedNote';

const START = {
  account_id: null as number | null,
  counted_amount: '',
  /** Empty for the current day, even if that changes while the page is open. */
  count_date: '',
  note: '',
};

/** The form keeps its values after a count, as users count again if there is a difference. */
export function CashCountCard() {
  const { t } = useTranslation();
  const now = useToday();
  const [last, setLast] = usePersistedState('last count', START);
  /**
   * The submitted values. They are only stored as `last` after the response: until then, a reload restores them as
   * unsaved input with the original date.
   */
  const pressed = useRef(last);
  const [result, setResult] = useState<{ turn: number; answer: CashCountResult; ledger: string } | null>(
    null,
  );
  const form = useRecordForm({
    record: { ...last, count_date: last.count_date || now },
    name: 'cash count',
    change: cashChanges.createCashCount,
    isCount: true,
    check: ({ account_id, counted_amount }) => ({
      account_id: account_id === null ? t('cash.cashCount.validation.accountRequired') : null,
      counted_amount: isValidAmount(counted_amount) ? null : t('cash.cashCount.validation.amountInvalid'),
    }),
    input(changed, values) {
      pressed.current = { ...values, count_date: changed.count_date ?? last.count_date };
      const note = values.note.trim();
      return {
        account_id: Number(values.account_id),
        counted_amount: normalizeAmount(values.counted_amount),
        ...(values.count_date && { count_date: values.count_date }),
        ...(note && { note }),
      };
    },
    onSaved(response, { account_id, count_date = today() }) {
      setLast(pressed.current);
      const ledger = reportPaths.ledger(account_id, monthToDate(count_date));
      setResult((before) => ({ turn: (before?.turn ?? 0) + 1, answer: response, ledger }));
      if (Number(response.difference) === 0) {
        showSuccessToast(t('cash.notifications.cashCountReconciled'));
      } else {
        notifications.show({ color: 'orange', message: t('cash.notifications.mismatchCinSent') });
      }
    },
    onFailure: () => setResult(null),
  });

  return (
    <PageCard title={t('cash.cashCount.title')}>
      <Stack onKeyDown={ignoreHeldEnter}>
        <Text c="dimmed">
          <FoldedNote>{t('cash.cashCount.description')}</FoldedNote>
        </Text>
        <FormFrame
          form={form}
          saveText={t('cash.cashCount.recordButton')}
          footClassName={mainActions.actions}
        >
          <div className={classes.fields}>
            <AccountSelect
              money
              required
              label={t('common.field.moneyAccount')}
              placeholder={t('cash.cashCount.labels.moneyAccountPlaceholder')}
              {...form.field('account_id')}
            />
            <NumberField
              required
              className={classes.amount}
              label={t('cash.cashCount.labels.countedAmount')}
              {...form.field('counted_amount')}
            />
            <DateField
              className={classes.day}
              label={t('cash.cashCount.labels.countDate')}
              {...form.field('count_date')}
            />
            <Textarea
              autosize
              minRows={2}
              label={t('cash.cashCount.labels.noteOptional')}
              {...form.field('note')}
            />
          </div>
          {result && <CountResult key={result.turn} result={result.answer} ledger={result.ledger} />}
        </FormFrame>
      </Stack>
    </PageCard>
  );
}
