import { SimpleGrid, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { customFieldQueries } from '../../../api/settings/customFields';

/** Values of the company's custom fields for the order. */
export function OrderFieldsPanel({ orderId }: { orderId: number }) {
  const { t, i18n } = useTranslation();
  const fields = useQuery({ ...customFieldQueries.definitions({ entity: 'order' }), staleTime: 300_000 });
  const hasFields = Boolean(fields.data?.length);
  const values = useQuery({ ...customFieldQueries.values('order', orderId), enabled: hasFields });
  // Most companies have no custom fields. An error is shown, as there may be some.
  if (!hasFields && !fields.isLoadingError) return null;
  return (
    <PageCard title={t('nav.customFields')}>
      <Loaded query={[fields, values]}>
        {([definitions, stored]) => (
          <SimpleGrid cols={2} spacing="sm">
            {definitions.map(({ id, field_key, label_bn, label_en }) => (
              <div key={id} style={{ minWidth: 0, overflowWrap: 'anywhere' }}>
                <Text size="xs" c="dimmed" dir="auto">
                  {(!i18n.language.startsWith('bn') && label_en) || label_bn}
                </Text>
                <bdi>{asText(stored[field_key])}</bdi>
              </div>
            ))}
          </SimpleGrid>
        )}
      </Loaded>
    </PageCard>
  );
}

function asText(value: unknown): string {
  if (value === true) return '✓';
  return (value !== false && [value ?? ''].flat().join(', ')) || '—';
}
