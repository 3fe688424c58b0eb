import { Alert, Group, Select, Stack, Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { type WfaFireResult, wfaChanges } from '../../api/inbox/wfa';
import { parseRecordId } from '../../shared/parseRecordId';
import { RawResult } from './RawResult';

const EMPTY = { rule: '', order: '', force: 'no' };

/** Fires a rule for a single order. */
export function FireForm() {
  const { t } = useTranslation();
  const [lastResult, setLastResult] = useState<WfaFireResult | null>(null);
  const form = useRecordForm({
    record: EMPTY,
    change: wfaChanges.fire,
    input: (_, { rule, order, force }) => ({
      code: rule.trim(),
      order_id: parseRecordId(order),
      ...(force === 'yes' && { force_active: true as const }),
    }),
    onSaved(answer) {
      setLastResult(answer);
      // Keeps the values, as the next one is usually for the same rule or the same order.
      form.set(form.values);
    },
  });
  const { rule, order } = form.values;
  return (
    <Stack>
      <Text size="sm" c="dimmed">
        {t('wfa.advancedHint')}
      </Text>
      <FormFrame isQuiet form={form} isIncomplete={!rule.trim() || !order.trim()} saveText={t('wfa.fire')}>
        <Group align="flex-end">
          <TextInput
            dir="ltr"
            label={t('wfa.fireRule')}
            placeholder="pending_return"
            {...form.field('rule')}
          />
          <TextInput dir="ltr" inputMode="numeric" label={t('wfa.fireOrderId')} {...form.field('order')} />
          <Select
            w={160}
            label={t('wfa.forceActive')}
            data={[
              { value: 'no', label: t('common.no') },
              { value: 'yes', label: t('common.yes') },
            ]}
            {...form.field('force')}
          />
        </Group>
      </FormFrame>
      {lastResult && (
        <Alert role="status" color="teal" title={t('wfa.lastFire')}>
          {t('wfa.fireSummary', {
            id: lastResult.queue_item_id,
            status: lastResult.status,
            source: lastResult.source ?? '—',
          })}
          <RawResult value={lastResult} />
        </Alert>
      )}
    </Stack>
  );
}
