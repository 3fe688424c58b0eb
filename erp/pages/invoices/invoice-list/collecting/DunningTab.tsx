import { Button, Card, Group, Stack, Text } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { showSuccessToast, toastFailure } from '../../../../../common/office/toasts';
import { useLocalize } from '../../../../../common/office/words';
import { useChosenDay } from '../../../../../common/values/useToday';
import { collectingChanges, collectingQueries } from '../../../../api/sales/collecting';
import { useTranslation } from '../../../../frame/useTranslation';
import { EmptyState } from '../../../../shared/EmptyState';
import { DayField } from '../../../../shared/figures/RangeField';
import { OverdueInvoices } from './OverdueInvoices';
import { ReminderLadder } from './ReminderLadder';

/** Overdue invoices, with reminders for all or some of them. */
export function DunningTab() {
  const { t } = useTranslation();
  const localize = useLocalize();
  const [asOf, setAsOf] = useChosenDay();
  /** In the order of selection; kept when the date changes. */
  const [chosen, setChosen] = useState<readonly number[]>([]);
  const dunning = useQuery({ ...collectingQueries.dunning(asOf), placeholderData: keepPreviousData });
  const letters = useChange(collectingChanges.sendDunning, {
    onDone: ({ sent, failed, skipped }) =>
      showSuccessToast(
        t('ar.dunningTab.notification.sent', {
          sent: sent.length,
          failed: failed.length,
          skipped: skipped.length,
        }),
      ),
    onFailure: toastFailure,
  });
  const reminders = useChange(collectingChanges.runReminders, {
    onDone: ({ sent, skipped }) =>
      showSuccessToast(
        t('ar.dunningTab.notification.remindersRun', { sent: sent.length, skipped: skipped.length }),
      ),
    onFailure: toastFailure,
  });
  const hasNoOverdue = (dunning.data?.items.length ?? 0) === 0;

  return (
    <Stack>
      <Group align="end" gap="sm">
        <DayField label={t('ar.agingTab.asOf')} isLabelShown value={asOf} onChange={setAsOf} />
        <Button
          variant="filled"
          disabled={hasNoOverdue}
          loading={letters.isPending}
          onClick={() =>
            letters.press({ as_of: asOf, ...(chosen.length > 0 && { invoice_ids: [...chosen] }) })
          }
        >
          {t('ar.dunningTab.sendDunningEmails')}
        </Button>
        <Button loading={reminders.isPending} onClick={() => reminders.press(asOf)}>
          {t('ar.dunningTab.runReminders')}
        </Button>
      </Group>
      <ReminderLadder />
      <Group gap="sm">
        <Text fw={600}>{t('ar.dunningTab.overdueCount', { count: dunning.data?.count ?? 0 })}</Text>
        {chosen.length > 0 && <Text c="dimmed">{localize('selected', { count: chosen.length })}</Text>}
      </Group>
      <Card padding={0}>
        <Loaded query={dunning} failedTitle={t('ar.dunningTab.errorTitle')}>
          {({ items }) =>
            items.length > 0 ? (
              <OverdueInvoices items={items} asOf={asOf} chosen={chosen} onChoose={setChosen} />
            ) : (
              <EmptyState title={t('ar.dunningTab.emptyTitle')}>
                {t('ar.dunningTab.emptyDescription')}
              </EmptyState>
            )
          }
        </Loaded>
      </Card>
    </Stack>
  );
}
