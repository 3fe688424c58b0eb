import { Card, Group, Select, Stack, Text } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { failureText } from '../../../common/failures/failureText';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import { getChoices } from '../../../common/office/form/getChoices';
import { PageHead } from '../../../common/office/PageHead';
import { showSuccessToast, toastFailure } from '../../../common/office/toasts';
import { periodQueries } from '../../api/books/periods';
import { revenueChanges, revenueQueries } from '../../api/sales/revenue';
import { useTranslation } from '../../frame/useTranslation';
import { sumOpenScheduleAmounts } from '../../shared/amounts';
import { EmptyState } from '../../shared/EmptyState';
import { MoneyText } from '../../shared/MoneyText';
import { IdSelect } from '../../shared/pickers/IdSelect';
import { ReasonButton } from '../../shared/ReasonButton';
import { ScheduleTable } from './ScheduleTable';
import { usePeriodName } from './usePeriodName';

/** Invoiced revenue that is recognised month by month. */
export default function RevenueRecognitionPage() {
  const { t } = useTranslation();
  const [status, setStatus] = useState<string | null>(null);
  const [periodId, setPeriodId] = useState<number | null>(null);
  const mayManage = useQuery(revenueQueries.mayManage());
  const periods = useQuery(periodQueries.periods());
  const periodName = usePeriodName();
  const schedules = useQuery({
    ...revenueQueries.schedules({ status: status ?? undefined }),
    placeholderData: keepPreviousData,
  });
  const recognition = useChange(revenueChanges.runRevenueRecognition, {
    onDone: ({ posted_count: count }) =>
      showSuccessToast(count === null ? t('common.allPosted') : t('revenue.notifications.posted', { count })),
    onFailure: toastFailure,
  });
  const reason =
    (mayManage.error && failureText(mayManage.error)) ||
    (!mayManage.data && t('revenue.tooltips.noManagePermission')) ||
    (periodId === null && t('revenue.tooltips.selectPeriod'));
  const open = schedules.data && sumOpenScheduleAmounts(schedules.data);

  return (
    <Stack className="erp-page">
      <PageHead title={t('revenue.page.title')} note={t('revenue.page.description')} />
      <Card padding="md">
        <Text c="dimmed">{t('revenue.openDeferred')}</Text>
        <Text fz={26} fw={700} lh={1.3} w="fit-content">
          <MoneyText value={open} suffix="BDT" showSign tone={Number(open) < 0 ? 'negative' : 'positive'} />
        </Text>
      </Card>
      <Card padding="md">
        <Stack>
          <Group className="erp-filters" align="end" gap="sm">
            <Select
              label={t('common.field.status')}
              placeholder={t('common.option.all')}
              clearable
              data={(['open', 'posted'] as const).map((value) => ({
                value,
                label: t(`common.option.${value}`),
              }))}
              value={status}
              onChange={setStatus}
            />
            <IdSelect
              isView
              label={t('revenue.filters.period')}
              placeholder={t('revenue.filters.periodPlaceholder')}
              flex="0 1 340px"
              {...getChoices(periods).field}
              value={periodId}
              onChange={setPeriodId}
              choices={(periods.data ?? [])
                .filter((period) => period.status === 'open' || period.status === 'soft_closed')
                .map(({ id }) => ({ id, label: periodName(id) }))}
            />
            <ReasonButton
              variant="filled"
              reason={!mayManage.isPending && reason}
              loading={recognition.isPending || mayManage.isPending}
              onClick={() => periodId !== null && recognition.press(periodId)}
            >
              {t('revenue.buttons.run')}
            </ReasonButton>
          </Group>
          {/* Without the permission, the button is disabled. */}
          <FailureAlert error={mayManage.error} onRetry={mayManage.refetch} />
        </Stack>
      </Card>
      <Card padding={0} component="section" aria-label={t('revenue.page.title')}>
        <Loaded query={schedules} failedTitle={t('revenue.errorTitle')}>
          {(lines) =>
            lines.length > 0 ? (
              <ScheduleTable lines={lines} />
            ) : (
              <EmptyState title={t('revenue.empty.title')}>{t('revenue.empty.description')}</EmptyState>
            )
          }
        </Loaded>
      </Card>
    </Stack>
  );
}
