import { Select, Switch, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { showSuccessToast } from '../../../common/office/toasts';
import {
  APPROVED_DOC_TYPES,
  type ApprovedDocType,
  approvalChanges,
  approvalQueries,
} from '../../api/administration/approvals';
import { useTranslation } from '../../frame/useTranslation';
import { normalizeAmount } from '../../shared/amounts';
import { FormDialog } from '../../shared/FormDialog';
import { checkThreshold } from './checkThreshold';

export function NewRule({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { doc_type: 'vendor_bill' as ApprovedDocType, amount_threshold: '', active: true },
    change: approvalChanges.createApprovalRule,
    input: (_, values) => ({ ...values, amount_threshold: normalizeAmount(values.amount_threshold.trim()) }),
    check: ({ amount_threshold }) => ({ amount_threshold: checkThreshold(amount_threshold, t) }),
    onSaved() {
      onClose();
      showSuccessToast(t('workflow.rules.created'));
    },
  });
  const { doc_type, active } = form.values;
  const rules = useQuery({ ...approvalQueries.rules(), enabled: opened }).data ?? [];
  const hasRule = active && rules.some((rule) => rule.active && rule.doc_type === doc_type);
  return (
    <FormDialog
      title={t('workflow.rules.createTitle')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText={t('common.actions.create')}
    >
      <Select
        label={t('common.field.type')}
        required
        data={APPROVED_DOC_TYPES.map((value) => ({ value, label: t(`workflow.docTypes.${value}`) }))}
        value={doc_type}
        onChange={(type) => type && form.set({ doc_type: type as ApprovedDocType })}
      />
      <NumberField
        data-autofocus
        label={t('workflow.rules.threshold')}
        required
        {...form.field('amount_threshold')}
      />
      <Switch label={t('common.field.active')} {...form.field('active')} />
      {hasRule && (
        <Text c="orange" role="status">
          {t('workflow.rules.hasActiveRule')}
        </Text>
      )}
    </FormDialog>
  );
}
