import { Group, TextInput } from '@mantine/core';
import { type UseQueryOptions, useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import type { Change } from '../../../common/office/calls/defineChange';
import { Loaded } from '../../../common/office/calls/Loaded';
import { FormFrame } from '../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import type { DataColumn } from '../../../common/office/table/DataTable';
import { formatMoment } from '../../../common/office/values/dates';
import type { BlockedNumber } from '../../api/inbox/odm';
import { LongTable } from '../../shared/table/LongTable';

type Entry = BlockedNumber & { added_at?: string | null };

interface BlockedNumbersProps<Row extends Entry> {
  title: string;
  // biome-ignore lint/suspicious/noExplicitAny: each list's key has its own type, which nothing here reads
  list: UseQueryOptions<Row[], Error, Row[], any>;
  change: Change<BlockedNumber, unknown>;
  /** Default reason. */
  reason: string;
  button: string;
  emptyText: string;
  withTime?: boolean;
}

/** List of numbers that must not be called, with a form to add one. */
export function BlockedNumbers<Row extends Entry>({
  title,
  list,
  change,
  reason,
  button,
  emptyText,
  withTime = false,
}: BlockedNumbersProps<Row>) {
  const { t } = useTranslation();
  const numbers = useQuery(list);
  const form = useRecordForm({
    record: { phone: '', reason },
    name: reason,
    change,
    // The next number usually has the same reason.
    keepForNext: ['reason'],
    input: (_, values) => ({ phone: values.phone.trim(), reason: values.reason.trim() || reason }),
  });
  const added: DataColumn<Entry> = {
    head: t('odm.addedAt'),
    cell: ({ added_at }) => <Ltr>{formatMoment(added_at)}</Ltr>,
  };
  return (
    <PageCard title={title}>
      <FormFrame isQuiet form={form} isIncomplete={!form.values.phone.trim()} saveText={button}>
        <Group grow gap="sm" align="flex-start">
          <TextInput type="tel" dir="ltr" label={t('odm.phone')} {...form.field('phone')} />
          <TextInput dir="auto" label={t('odm.reason')} {...form.field('reason')} />
        </Group>
      </FormFrame>
      <div style={{ marginTop: 16 }}>
        <Loaded query={numbers}>
          {(rows) => (
            <LongTable<Entry>
              minWidth={320}
              maxHeight={420}
              rows={rows}
              empty={emptyText}
              columns={[
                { head: t('odm.phone'), cell: ({ phone }) => <Ltr>{phone}</Ltr> },
                { head: t('odm.reason'), cell: (entry) => <bdi>{entry.reason}</bdi> },
                ...(withTime ? [added] : []),
              ]}
            />
          )}
        </Loaded>
      </div>
    </PageCard>
  );
}
