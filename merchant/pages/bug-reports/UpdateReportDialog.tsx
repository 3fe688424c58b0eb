import { Modal, Select, Text, Textarea } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import {
  BUG_REPORT_STATUSES,
  type BugReport,
  bugReportChanges,
  bugReportsQuery,
  resolutionOf,
} from '../../api/settings/bugReports';

interface UpdateReportDialogProps {
  report: BugReport;
  onClose: () => void;
}

export function UpdateReportDialog({ report, onClose }: UpdateReportDialogProps) {
  const { t } = useTranslation();
  // The unfiltered list, as the page's list drops a report once a colleague has solved it.
  const all = useQuery(bugReportsQuery(null));
  const stored = resolutionOf(all.data?.results.find(({ id }) => id === report.id) ?? report);
  /** Whether the user knows that a colleague has changed the report. Saving then overwrites that change. */
  const [isTold, setIsTold] = useState(false);
  const form = useRecordForm({
    record: stored,
    // Preset to solved, the usual reason to edit an open report.
    typed: report.status === 'open' ? { status: 'solved' } : {},
    change: bugReportChanges.update,
    input: (_, { status, resolution_note }) => ({
      id: report.id,
      opened: isTold ? stored : resolutionOf(report),
      edited: { status, resolution_note: resolution_note.trim() },
    }),
    onFailure: () => setIsTold(true),
    onSaved() {
      showSuccessToast(t('bugReports.updated'));
      onClose();
    },
  });
  return (
    <Modal opened onClose={onClose} title={`${t('bugReports.update')} #${report.id}`}>
      <FormFrame
        isLong
        form={form}
        saveText={t('bugReports.save')}
        failedTitle={t('bugReports.updateFailed')}
      >
        <Text dir="auto">{report.title}</Text>
        <Select
          allowDeselect={false}
          label={t('bugReports.colStatus')}
          data={BUG_REPORT_STATUSES.map((value) => ({ value, label: t(`bugReports.status.${value}`) }))}
          {...form.field('status')}
        />
        <Textarea
          data-autofocus
          dir="auto"
          rows={3}
          label={t('bugReports.fieldResolutionNote')}
          placeholder={t('bugReports.fieldResolutionNotePh')}
          {...form.field('resolution_note')}
        />
      </FormFrame>
    </Modal>
  );
}
