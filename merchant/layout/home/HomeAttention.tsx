import { SimpleGrid, Stack, Text, Title } from '@mantine/core';
import IconClock from '@tabler/icons-react/icons/IconClock';
import IconPhoneCall from '@tabler/icons-react/icons/IconPhoneCall';
import IconUserOff from '@tabler/icons-react/icons/IconUserOff';
import { useTranslation } from 'react-i18next';
import { HomeAttentionCard } from './HomeAttentionCard';
import { useEntryAccess } from './useEntryAccess';
import { type HomeQueries, UNASSIGNED_COUNT_LIMIT } from './useHomeQueries';

/** Waiting work, limited to what the user may open. */
export function HomeAttention({ confirmations, unassigned, followUps }: Omit<HomeQueries, 'overview'>) {
  const { t, i18n } = useTranslation();
  const { isOpen } = useEntryAccess();
  const calls = isOpen('followUps') ? followUps.data : undefined;
  if (!isOpen('confirm') && !isOpen('orders') && !calls && !followUps.isError) return null;

  const orders = unassigned.data;
  const bengaliTitle = i18n.language === 'bn' && calls?.button_label_bn;
  return (
    <Stack component="section" gap="sm">
      <Title order={2} size="h4">
        {t('home.needsAttention')}
      </Title>
      <SimpleGrid cols={{ base: 1, md: 2, xl: 3 }} spacing="sm" verticalSpacing="sm">
        {isOpen('confirm') && (
          <HomeAttentionCard
            title={t('home.pendingConfirmations')}
            value={String(confirmations.data?.length ?? 0)}
            loading={confirmations.isLoading}
            failed={confirmations.isError}
            href="/confirm"
            actionLabel={t('home.openConfirm')}
            tone="amber"
            icon={IconPhoneCall}
          />
        )}
        {isOpen('orders') && (
          <HomeAttentionCard
            title={t('home.unassignedOrders')}
            value={orders?.next_cursor ? `${UNASSIGNED_COUNT_LIMIT}+` : String(orders?.results.length ?? '—')}
            loading={unassigned.isLoading}
            failed={unassigned.isError}
            href="/orders?unassigned=1"
            actionLabel={t('home.openUnassigned')}
            tone="rose"
            icon={IconUserOff}
          />
        )}
        {calls && (
          <HomeAttentionCard
            title={bengaliTitle || t('followups.dashboardTitle')}
            value={String(calls.pending_open)}
            loading={false}
            failed={followUps.isError}
            href="/follow-ups"
            actionLabel={t('home.openFollowups')}
            tone={calls.highlight ? 'yellow' : 'amber'}
            icon={IconClock}
          >
            <Text size="sm" c="dimmed">
              {t('followups.dashboardSummary', {
                pending: calls.pending_open,
                today: calls.due_today,
                overdue: calls.overdue,
              })}
            </Text>
            {calls.highlight && (
              <Text size="sm" c="yellow">
                {t('followups.highlightHint')}
              </Text>
            )}
          </HomeAttentionCard>
        )}
      </SimpleGrid>
      {followUps.isLoading && <Text c="dimmed">{t('home.loading')}</Text>}
      {followUps.isError && !calls && (
        <Text c="red">
          {t('followups.dashboardTitle')}: {t('common.error')}
        </Text>
      )}
    </Stack>
  );
}
