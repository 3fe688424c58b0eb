import { Switch } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { showSuccessToast } from '../../../common/office/toasts';
import { type ApprovalRule, approvalChanges } from '../../api/administration/approvals';
import { useTranslation } from '../../frame/useTranslation';
import { normalizeAmount } from '../../shared/amounts';
import { FormDialog } from '../../shared/FormDialog';
import { checkThreshold } from './checkThreshold';

interface EditRuleProps {
  rule: ApprovalRule;
  opened: boolean;
  onClose(): void;
}

/** The document type can't be changed. An emptied threshold keeps its old value. */
export function EditRule({ rule, opened, onClose }: EditRuleProps) {
  const { t } = useTranslation();
  const { id, amount_threshold, active } = rule;
  const form = useRecordForm({
    record: { amount_threshold, active },
    change: approvalChanges.updateApprovalRule,
    input: (_, values) => {
      const threshold = values.amount_threshold.trim();
      return {
        id,
        opened: { amount_threshold, active },
        edited: {
          amount_threshold: threshold ? normalizeAmount(threshold) : amount_threshold,
          active: values.active,
        },
      };
    },
    check: (values) => ({
      amount_threshold: values.amount_threshold.trim() ? checkThreshold(values.amount_threshold, t) : null,
    }),
    onSaved() {
      onClose();
      showSuccessToast(t('workflow.rules.updated'));
    },
  });
  return (
    <FormDialog
      title={t('workflow.rules.editTitle')}
      opened={opened}
      onClose={onClose}
      size={440}
      form={form}
      saveText={t('common.actions.save')}
    >
      <NumberField
        data-autofocus
        label={t('workflow.rules.threshold')}
        required
        {...form.field('amount_threshold')}
      />
      <Switch label={t('common.field.active')} {...form.field('active')} />
    </FormDialog>
  );
}
