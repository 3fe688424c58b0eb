import { Modal, Select, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { FOLLOW_UP_OUTCOMES, followUpChanges } from '../../api/inbox/followUps';
import { parseRecordId } from '../../shared/parseRecordId';

const START = { outcome: 'connected' as string, order: '' };

/** Records the outcome of a call. */
export function CompleteDialog({ id, onClose }: { id: number; onClose: () => void }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: START,
    change: followUpChanges.complete,
    input: (_, { outcome, order }) => ({
      id,
      outcome,
      ...(outcome === 'order_created' && order.trim() && { result_order_id: parseRecordId(order) }),
    }),
    onSaved: onClose,
  });
  return (
    <Modal opened onClose={onClose} title={t('followups.completeTitle')}>
      <FormFrame form={form} isIncomplete={!form.values.outcome} saveText={t('followups.complete')}>
        <Select
          data-autofocus
          label={t('followups.outcome')}
          data={FOLLOW_UP_OUTCOMES.map((value) => ({ value, label: t(`followups.outcomes.${value}`) }))}
          {...form.field('outcome')}
        />
        {form.values.outcome === 'order_created' && (
          <TextInput
            dir="ltr"
            inputMode="numeric"
            label={t('followups.resultOrderId')}
            {...form.field('order')}
          />
        )}
      </FormFrame>
    </Modal>
  );
}
