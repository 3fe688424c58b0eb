import { Button, Group, Select, Stack, Text } from '@mantine/core';
import IconDownload from '@tabler/icons-react/icons/IconDownload';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageHead } from '../../../../common/office/PageHead';
import {
  CLASSIC_REPORT_CODES,
  classicReportQuery,
  REPORT_EXPORT_FORMATS,
  reportDownloadChange,
} from '../../../api/figures/classicReports';
import { ApplyForm } from '../../../shared/analytics/ApplyForm';
import { RangeFields } from '../../../shared/analytics/RangeFields';
import { ReportLoaded } from '../../../shared/analytics/ReportLoaded';
import { useAppliedFields } from '../../../shared/analytics/useAppliedFields';
import { ReportPreview } from './ReportPreview';
import { ScheduledReportsPanel } from './ScheduledReportsPanel';

type Format = (typeof REPORT_EXPORT_FORMATS)[number];

/** Reports as tables, as downloads, and by e-mail. */
export default function ClassicReportsPage() {
  const { t } = useTranslation();
  const filter = useAppliedFields({ report: 'profit', from: '', to: '', group: 'day' });
  const { typed, applied } = filter;
  const range = { from: applied.from, to: applied.to, group_by: applied.group };
  const preview = useQuery(classicReportQuery(applied.report, range));
  const [format, setFormat] = useState<Format>('csv');
  const [fileName, setFileName] = useState('');
  const download = useChange(reportDownloadChange, { onDone: setFileName });

  return (
    <Stack className="crm-page">
      <PageHead title={t('classicReports.title')} note={t('classicReports.subtitle')}>
        <Button component={Link} to="/analytics">
          {t('classicReports.backDashboard')}
        </Button>
      </PageHead>
      <Group justify="space-between" align="flex-end" gap="xs">
        <ApplyForm fields={filter} button={t('classicReports.apply')}>
          <Select
            w={150}
            label={t('classicReports.report')}
            data={CLASSIC_REPORT_CODES.map((value) => ({
              value,
              label: t(`classicReports.codes.${value}`),
            }))}
            value={typed.report}
            onChange={(report) => filter.set({ report: report ?? 'profit' })}
          />
          <RangeFields typed={typed} set={filter.set} />
          <Select
            w={140}
            label={t('classicReports.groupBy')}
            data={[
              { value: 'day', label: t('classicReports.groupDay') },
              { value: 'product', label: t('classicReports.groupProduct') },
              { value: 'campaign', label: t('classicReports.groupCampaign') },
            ]}
            value={typed.group}
            onChange={(group) => filter.set({ group: group ?? 'day' })}
          />
        </ApplyForm>
        <Group align="flex-end" gap="xs">
          <Select
            w={100}
            label={t('classicReports.exportFormat')}
            data={REPORT_EXPORT_FORMATS.map((value) => ({ value, label: value.toUpperCase() }))}
            value={format}
            onChange={(value) => setFormat((value as Format | null) ?? 'csv')}
          />
          {/* Exports the report that is shown, not the values in the fields, which may have changed since. */}
          <Button
            variant={filter.isChanged ? 'default' : 'filled'}
            leftSection={<IconDownload size={16} stroke={1.6} />}
            loading={download.isPending}
            onClick={() => download.press({ code: applied.report, format, range })}
          >
            {t('classicReports.export')}
          </Button>
        </Group>
      </Group>
      <FailureAlert title={t('common.error')} error={download.error} />
      {fileName && (
        <Text size="sm" c="dimmed" ta="end" role="status">
          {t('classicReports.exported', { filename: fileName })}
        </Text>
      )}
      <ReportLoaded query={preview} loadingText={t('classicReports.loading')}>
        {(report) => <ReportPreview report={report} />}
      </ReportLoaded>
      <ScheduledReportsPanel />
    </Stack>
  );
}
