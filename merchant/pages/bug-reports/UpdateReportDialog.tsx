import { Modal, Select, Text, Textarea } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { showSuccessToast } from '../../../common/office/toasts';
import { BUG_REPORT_STATUSES, type BugReport, bugReportChanges } from '../../api/settings/backOffice';

export function UpdateReportDialog({ report, onClose }: { report: BugReport; onClose: () => void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    // Whoever takes up an open report has mostly solved it.
    record: {
      status: report.status === 'open' ? ('solved' as const) : report.status,
      note: report.resolution_note ?? '',
    },
    change: bugReportChanges.update,
    input: (_, { status, note }) => ({
      id: report.id,
      status,
      ...(note.trim() && { resolution_note: note.trim() }),
    }),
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
          dir="auto"
          rows={3}
          label={t('bugReports.fieldResolutionNote')}
          placeholder={t('bugReports.fieldResolutionNotePh')}
          {...form.field('note')}
        />
      </FormFrame>
    </Modal>
  );
}
