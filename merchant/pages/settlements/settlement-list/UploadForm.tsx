import { Alert, Anchor, SimpleGrid, Textarea, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { SearchSelect } from '../../../../common/office/choices/SearchSelect';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import type { CourierConnection } from '../../../api/orders/shipments';
import { settlementChanges } from '../../../api/settings/settlements';
import { normalizeTypedDate } from '../../../shared/normalizeTypedDate';

const isDate = (typed: string) => /^\d{4}-\d{2}-\d{2}$/.test(normalizeTypedDate(typed));

const EMPTY = { courier: null as string | null, batch_ref: '', statement_date: '', csv_text: '' };

export function UploadForm({ couriers }: { couriers: readonly CourierConnection[] }) {
  const { t } = useTranslation();
  /** Set on the first blur, so that no error is shown while the date is being typed. */
  const [isDateTyped, setIsDateTyped] = useState(false);
  const form = useRecordForm({
    record: EMPTY,
    change: settlementChanges.create,
    input: (_, { courier, batch_ref, statement_date, csv_text }) => ({
      courier_id: Number(courier),
      batch_ref: batch_ref.trim(),
      statement_date: normalizeTypedDate(statement_date),
      csv_text,
    }),
    // Keeps the date, as the next courier's statement usually has the same one.
    onSaved: () => form.set({ statement_date: normalizeTypedDate(statement_date) }),
  });
  const { courier, batch_ref, statement_date, csv_text } = form.values;
  const date = form.field('statement_date');
  const isComplete =
    courier !== null && batch_ref.trim() !== '' && isDate(statement_date) && csv_text.trim() !== '';

  return (
    <FormFrame form={form} isIncomplete={!isComplete} saveText={t('settlements.submitUpload')}>
      <SimpleGrid cols={{ base: 1, sm: 3 }}>
        {couriers.length === 0 ? (
          <Alert color="yellow">
            <Anchor inherit component={Link} to="/settings/couriers">
              {t('settlements.noCouriersRegistered')}
            </Anchor>
          </Alert>
        ) : (
          <SearchSelect
            label={t('settlements.courier')}
            placeholder={t('settlements.selectCourier')}
            data={couriers.map(({ id, display_name, adapter_code, is_preferred }) => ({
              value: String(id),
              label: `${display_name} (${adapter_code})${is_preferred ? ' ★' : ''}`,
            }))}
            {...form.field('courier')}
          />
        )}
        <TextInput label={t('settlements.batchRef')} {...form.field('batch_ref')} />
        <TextInput
          label={t('settlements.statementDate')}
          placeholder="YYYY-MM-DD"
          {...date}
          error={
            isDateTyped && statement_date && !isDate(statement_date)
              ? t('settlements.dateFormat')
              : date.error
          }
          onBlur={() => setIsDateTyped(true)}
        />
      </SimpleGrid>
      <Textarea
        autosize
        minRows={4}
        maxRows={14}
        dir="ltr"
        label={t('settlements.csv')}
        description={t('settlements.csvHint')}
        styles={{ input: { fontFamily: 'monospace' } }}
        {...form.field('csv_text')}
      />
    </FormFrame>
  );
}
