import { Badge, Button, Group, Select, Stack } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { BUG_REPORT_STATUSES, type BugReport, bugReportsQuery } from '../../api/settings/bugReports';
import { useAuthStore } from '../../frame/session';
import { BugReportTable } from './BugReportTable';
import { NewReportDialog } from './NewReportDialog';
import { UpdateReportDialog } from './UpdateReportDialog';

const ALL = 'all';
const RESOLVING_ROLES = ['founder', 'admin'];

/** Bug reports of staff about the CRM itself. */
export default function BugReportsPage() {
  const { t } = useTranslation();
  const [status, setStatus] = useState<string>('open');
  const [isReporting, newReportDialog] = useDisclosure();
  const updateDialog = useDialogFor<BugReport>();
  const reports = useQuery(bugReportsQuery(status === ALL ? null : status));
  const canResolve = useAuthStore(
    ({ claims, permissions }) =>
      permissions.has('feature.bug_reports.manage') || RESOLVING_ROLES.includes(claims?.role ?? ''),
  );

  return (
    <Stack className="crm-page">
      <PageHead title={t('bugReports.title')} note={t('bugReports.subtitle')}>
        <Button variant="filled" onClick={newReportDialog.open}>
          {t('bugReports.newReport')}
        </Button>
      </PageHead>
      <PageCard>
        <Group mb="sm">
          <Select
            aria-label={t('bugReports.colStatus')}
            allowDeselect={false}
            data={[
              { value: ALL, label: t('bugReports.filterAll') },
              ...BUG_REPORT_STATUSES.map((value) => ({ value, label: t(`bugReports.status.${value}`) })),
            ]}
            value={status}
            onChange={(value) => value && setStatus(value)}
          />
          {reports.data?.scope === 'all' && <Badge color="violet">{t('bugReports.resolverView')}</Badge>}
        </Group>
        <Loaded query={reports}>
          {({ results, scope }) => (
            <BugReportTable
              reports={results}
              withReporter={scope === 'all'}
              onUpdate={canResolve ? updateDialog.open : undefined}
            />
          )}
        </Loaded>
      </PageCard>
      <NewReportDialog opened={isReporting} onClose={newReportDialog.close} />
      {updateDialog.opened && <UpdateReportDialog report={updateDialog.row} onClose={updateDialog.onClose} />}
    </Stack>
  );
}
