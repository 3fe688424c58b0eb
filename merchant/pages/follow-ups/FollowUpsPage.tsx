import { Button, Select, Stack } from '@mantine/core';
import IconCalendarTime from '@tabler/icons-react/icons/IconCalendarTime';
import IconChartBar from '@tabler/icons-react/icons/IconChartBar';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link, useSearchParams } from 'react-router';
import { AlertLine } from '../../../common/office/AlertLine';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { useDialogFor } from '../../../common/office/useDialogFor';
import {
  FOLLOW_UP_DUE_FILTERS,
  type FollowUp,
  type FollowUpDashboard,
  followUpQueries,
} from '../../api/inbox/followUps';
import { CompleteDialog } from './CompleteDialog';
import { FollowUpTable } from './FollowUpTable';
import { RescheduleDialog } from './RescheduleDialog';

/** Customers whom staff have to call back. */
export default function FollowUpsPage() {
  const { t } = useTranslation();
  const [address, setAddress] = useSearchParams();
  const due = address.get('due') ?? 'all';
  const completeDialog = useDialogFor<FollowUp>();
  const rescheduleDialog = useDialogFor<FollowUp>();
  const dashboard = useQuery(followUpQueries.dashboard());
  const followUps = useQuery({ ...followUpQueries.open(due), placeholderData: keepPreviousData });

  return (
    <Stack className="crm-page">
      <PageHead title={t('followups.title')} note={t('followups.subtitle')}>
        <Button
          component={Link}
          to="/reports/follow-up-booking-rate"
          leftSection={<IconChartBar size={16} stroke={1.6} />}
        >
          {t('followups.openReport')}
        </Button>
      </PageHead>
      <Loaded query={dashboard} skeleton={<span />}>
        {(summary) => <Summary summary={summary} />}
      </Loaded>
      <PageCard>
        <Select
          clearable={due !== 'all'}
          w={{ base: '100%', xs: 220 }}
          mb="sm"
          label={t('followups.filterDue')}
          data={FOLLOW_UP_DUE_FILTERS.map((value) => ({ value, label: t(`followups.due.${value}`) }))}
          value={due}
          onChange={(value) => setAddress(value && value !== 'all' ? { due: value } : {}, { replace: true })}
        />
        <Loaded query={followUps}>
          {(rows) => (
            <FollowUpTable
              rows={rows}
              onComplete={completeDialog.open}
              onReschedule={rescheduleDialog.open}
            />
          )}
        </Loaded>
      </PageCard>
      {completeDialog.opened && (
        <CompleteDialog id={completeDialog.row.id} onClose={completeDialog.onClose} />
      )}
      {rescheduleDialog.opened && (
        <RescheduleDialog followUp={rescheduleDialog.row} onClose={rescheduleDialog.onClose} />
      )}
    </Stack>
  );
}

function Summary({ summary }: { summary: FollowUpDashboard }) {
  const { t, i18n } = useTranslation();
  const { pending_open, due_today, overdue, button_label_bn } = summary;
  const isUrgent = summary.highlight === true;
  return (
    <AlertLine
      role="status"
      color={isUrgent ? 'yellow' : 'gray'}
      icon={<IconCalendarTime size={20} stroke={1.6} />}
      title={(i18n.language === 'bn' && button_label_bn) || t('followups.dashboardTitle')}
    >
      <span>{t('followups.dashboardSummary', { pending: pending_open, today: due_today, overdue })}</span>{' '}
      {isUrgent && <b>{t('followups.highlightHint')}</b>}
    </AlertLine>
  );
}
