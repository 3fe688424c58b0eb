import { Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../../common/office/PageCard';
import { collectingQueries } from '../../../../api/sales/collecting';
import { useTranslation } from '../../../../frame/useTranslation';

/** After how many days the service sends automatic reminders, and by which channel. */
export function ReminderLadder() {
  const { t } = useTranslation();
  const rules = useQuery(collectingQueries.reminderRules());
  return (
    <Loaded query={rules} skeleton={<div />}>
      {(all) =>
        all.length > 0 && (
          <PageCard title={t('ar.dunningTab.reminderLadder')}>
            {all.map(({ id, level, trigger_days: days, channel, active }) => (
              <Text key={id} c={active ? undefined : 'dimmed'}>
                {t('ar.dunningTab.ladderRow', { level, days, channel })}
                {!active && ` (${t('common.option.inactive')})`}
              </Text>
            ))}
            <Text size="xs" c="dimmed" mt={4}>
              {t('ar.dunningTab.ladderHint')}
            </Text>
          </PageCard>
        )
      }
    </Loaded>
  );
}
