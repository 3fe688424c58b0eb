import { Alert, Button, Group, Stack } from '@mantine/core';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import { useQuery } from '@tanstack/react-query';
import { Link, useSearchParams } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { failureText } from '../../../../common/failures/failureText';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useToday } from '../../../../common/values/useToday';
import { isMissing, periodChanges, periodQueries } from '../../../api/books/periods';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { IdSelect } from '../../../shared/pickers/IdSelect';
import { ChecklistCard } from './ChecklistCard';
import classes from './close.module.css';
import { likelyPeriods } from './closeRules';
import { VarianceCard } from './VarianceCard';

/** The checklist of one month, with the buttons for closing and reopening it. */
export function CloseChecklistTab() {
  const { t } = useTranslation();
  const periods = useQuery(periodQueries.periods());
  const manage = useQuery(periodQueries.mayManageClose());
  const reopen = useQuery(periodQueries.mayReopen());
  const mayManage = manage.data ?? false;
  const mayReopen = reopen.data ?? false;
  // In the URL, so that the period is restored when the user returns from a task's page.
  const [address, setAddress] = useSearchParams();
  const period = periods.data?.find(({ id }) => id === Number(address.get('period')));
  const periodId = period?.id ?? null;
  const checklist = useQuery({ ...periodQueries.checklist(periodId ?? 0), enabled: periodId !== null });
  const create = useChange(periodChanges.ensureCloseChecklist, {
    onDone: () => showSuccessToast(t('close.checklist.notifications.checklistReady')),
  });
  const month = { date_from: period?.starts_on, date_to: period?.ends_on };
  const likely = likelyPeriods(periods.data ?? [], useToday());
  const choose = (id: number | null) => setAddress({ period: String(id) }, { replace: true });

  return (
    <Stack>
      <PageCard>
        <Stack>
          <IdSelect
            isView
            maw={360}
            clearable={false}
            // Numbers and days keep their order on right-to-left pages.
            dir="auto"
            renderOption={({ option }) => <Ltr>{option.label}</Ltr>}
            label={t('close.checklist.periodLabel')}
            placeholder={t('close.checklist.periodPlaceholder')}
            disabled={periods.isPending}
            choices={(periods.data ?? []).map((one) => ({
              id: one.id,
              label: t('close.checklist.periodOption', {
                no: one.period_no,
                start: one.starts_on,
                end: one.ends_on,
                status: one.status,
              }),
            }))}
            value={periodId}
            onChange={choose}
          />
          {periodId === null && likely.length > 0 && (
            <Group gap="xs">
              {likely.map(({ id, starts_on, ends_on }) => (
                <Button key={id} onClick={() => choose(id)}>
                  <Ltr>{`${starts_on} → ${ends_on}`}</Ltr>
                </Button>
              ))}
            </Group>
          )}
          {periods.data?.length === 0 && (
            <EmptyState title={t('fiscal.empty.title')}>
              <Button component={Link} to="/fiscal-periods">
                {t('fiscal.page.title')}
              </Button>
            </EmptyState>
          )}
          {periods.error && (
            <FailureAlert
              title={t('close.checklist.periodErrorTitle')}
              error={t('close.checklist.periodErrorDescription', { error: failureText(periods.error) })}
              onRetry={periods.refetch}
            />
          )}
          {/* Without the permissions, the buttons below are disabled. */}
          <FailureAlert
            error={manage.error ?? reopen.error}
            onRetry={() => Promise.all([manage.refetch(), reopen.refetch()])}
          />
        </Stack>
      </PageCard>
      {periodId !== null &&
        (isMissing(checklist.error) ? (
          <Alert
            color="orange"
            icon={<IconAlertTriangle size={18} stroke={1.6} />}
            title={t('close.checklist.checklistNotFoundTitle')}
          >
            <Stack gap="sm" align="start">
              {t('close.checklist.checklistNotFoundDescription')}
              <Button disabled={!mayManage} loading={create.isPending} onClick={() => create.press(periodId)}>
                {t('close.checklist.createChecklist')}
              </Button>
              <FailureAlert error={create.failed === periodId && create.error} />
            </Stack>
          </Alert>
        ) : (
          <Loaded query={checklist}>
            {(loaded) => (
              <div className={classes.month}>
                {loaded.warnings && loaded.warnings.length > 0 && (
                  <VarianceCard warnings={loaded.warnings} month={month} />
                )}
                <ChecklistCard
                  key={periodId}
                  periodId={periodId}
                  month={month}
                  status={loaded.period_status ?? period?.status}
                  checklist={loaded}
                  mayManage={mayManage}
                  mayReopen={mayReopen}
                />
              </div>
            )}
          </Loaded>
        ))}
    </Stack>
  );
}
