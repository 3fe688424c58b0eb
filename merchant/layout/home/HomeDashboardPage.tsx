import { Badge, Group, Stack, Text, ThemeIcon, Title } from '@mantine/core';
import IconLayoutDashboard from '@tabler/icons-react/icons/IconLayoutDashboard';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { ApiError } from '../../../common/office/calls/ApiError';
import { useToday } from '../../../common/values/useToday';
import { HomeAttention } from './HomeAttention';
import { HomeFigures } from './HomeFigures';
import { HomeQuickLinks } from './HomeQuickLinks';
import { HomeReturnsList } from './HomeReturnsList';
import { useHomeQueries } from './useHomeQueries';

/** The first page after signing in: today's figures and waiting work. */
export default function HomeDashboardPage() {
  const { t } = useTranslation();
  const today = useToday();
  const queries = useHomeQueries(today);
  const { overview, confirmations, unassigned, followUps } = queries;
  const failed = [overview, confirmations, unassigned, followUps].filter(({ isError }) => isError);
  const error = failed[0]?.error;

  return (
    <Stack className="crm-page" gap="lg">
      <Group justify="space-between">
        <Group gap="sm" wrap="nowrap">
          <ThemeIcon variant="light" color="gray" size={40}>
            <IconLayoutDashboard size={20} stroke={1.6} />
          </ThemeIcon>
          <div>
            <Group gap="xs">
              <Title order={1}>{t('home.title')}</Title>
              <Badge color="teal">● {t('home.live')}</Badge>
            </Group>
            <Text c="dimmed">{t('home.subtitle', { date: today })}</Text>
          </div>
        </Group>
        <Badge variant="default" size="lg" ff="monospace" fw={400} visibleFrom="sm">
          {today}
        </Badge>
      </Group>
      <FailureAlert
        // Only the service's messages need a title. Our own ones say what went wrong.
        title={error instanceof ApiError && error.isExplained ? t('common.error') : undefined}
        error={error}
        onRetry={() => Promise.all(failed.map(({ refetch }) => refetch()))}
      />
      <HomeFigures overview={overview} />
      <HomeAttention {...queries} />
      <HomeReturnsList />
      <HomeQuickLinks />
    </Stack>
  );
}
