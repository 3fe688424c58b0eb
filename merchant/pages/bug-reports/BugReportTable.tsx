import { Badge, Button, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../common/office/Ltr';
import { type DataColumn, DataTable } from '../../../common/office/table/DataTable';
import { formatMoment } from '../../../common/office/values/dates';
import { type BugReport, bugReportStatusColor } from '../../api/settings/bugReports';

interface BugReportTableProps {
  reports: readonly BugReport[];
  withReporter: boolean;
  /** Undefined if the user may not edit reports. */
  onUpdate: ((report: BugReport) => void) | undefined;
}

export function BugReportTable({ reports, withReporter, onUpdate }: BugReportTableProps) {
  const { t } = useTranslation();
  const reporter: DataColumn<BugReport> = {
    head: t('bugReports.colReporter'),
    phone: [2, 'next'],
    cell: ({ reporter_name, reporter_user_id }) => <bdi>{reporter_name || `#${reporter_user_id}`}</bdi>,
  };
  const action: DataColumn<BugReport> = {
    head: t('bugReports.colAction'),
    end: true,
    phone: [3, 'end'],
    cell: (report) => (
      <Button size="compact-sm" onClick={() => onUpdate?.(report)}>
        {t('bugReports.update')}
      </Button>
    ),
  };
  return (
    <DataTable
      stickyHeader
      minWidth={860}
      rows={reports}
      empty={t('bugReports.empty')}
      columns={[
        {
          head: t('bugReports.colId'),
          phone: [2, 'start'],
          cell: ({ id }) => (
            <Text span inherit c="dimmed">
              <Ltr>#{id}</Ltr>
            </Text>
          ),
        },
        {
          head: t('bugReports.colTitle'),
          phone: [1, 'start'],
          cell: (report) => <ReportText report={report} />,
        },
        ...(withReporter ? [reporter] : []),
        {
          head: t('bugReports.colStatus'),
          phone: [1, 'end'],
          cell: ({ status }) => (
            <Badge color={bugReportStatusColor(status)}>
              {t(`bugReports.status.${status}`, { defaultValue: status })}
            </Badge>
          ),
        },
        {
          head: t('bugReports.colResolution'),
          phone: [3, 'start', 'named'],
          cell: ({ resolution_note }) => (resolution_note ? <span dir="auto">{resolution_note}</span> : '—'),
        },
        {
          head: t('bugReports.colReported'),
          phone: [2, 'end'],
          cell: ({ created_at }) => <Ltr>{formatMoment(created_at)}</Ltr>,
        },
        ...(onUpdate ? [action] : []),
      ]}
    />
  );
}

function ReportText({ report: { title, description, page_url } }: { report: BugReport }) {
  return (
    <div dir="auto">
      {title}
      <Text size="sm" c="dimmed" lineClamp={2} title={description}>
        {description}
      </Text>
      {page_url && (
        <Text size="xs" c="dimmed" fs="italic" dir="ltr">
          {page_url}
        </Text>
      )}
    </div>
  );
}
