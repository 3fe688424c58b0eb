import { Badge, Button, Checkbox, Group, Select, Stack, Text, Title } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import {
  CUSTOM_FIELD_ENTITY_TYPES,
  type CustomFieldEntity,
  customFieldChanges,
  customFieldQueries,
} from '../../../api/settings/customFields';
import { NewFieldForm } from './NewFieldForm';

/** Fields of the company's own for contacts, orders and products. */
export default function CustomFieldsPage() {
  const { t } = useTranslation();
  const [entity, setEntity] = useState<CustomFieldEntity | null>(null);
  const [includeInactive, inactive] = useDisclosure();
  const fields = useQuery(
    customFieldQueries.definitions({
      ...(entity && { entity }),
      ...(includeInactive && { includeInactive }),
    }),
  );
  const setActive = useChange(customFieldChanges.setActive);

  return (
    <Stack className="crm-page">
      <div>
        <Title order={1}>{t('settings.fieldsTitle')}</Title>
        <Text c="dimmed">{t('settings.fieldsSubtitle')}</Text>
      </div>
      <PageCard title={t('settings.createField')}>
        <NewFieldForm />
      </PageCard>
      <PageCard>
        <Stack>
          <Group align="end">
            <Select
              w={220}
              clearable
              label={t('settings.filterEntity')}
              placeholder={t('settings.allEntities')}
              data={CUSTOM_FIELD_ENTITY_TYPES.map(({ value, labelKey }) => ({ value, label: t(labelKey) }))}
              value={entity}
              onChange={setEntity}
            />
            <Checkbox
              mb={8}
              label={t('settings.includeInactive')}
              checked={includeInactive}
              onChange={inactive.toggle}
            />
          </Group>
          <FailureAlert error={setActive.error} />
          <Loaded query={fields}>
            {(definitions) => (
              <DataTable
                minWidth={680}
                rows={definitions}
                emptyText={t('settings.emptyFields')}
                columns={[
                  { head: t('settings.entityType'), cell: ({ entity_type }) => entity_type },
                  {
                    head: t('settings.fieldKey'),
                    cell: ({ field_key }) => (
                      <Text span inherit ff="monospace" dir="ltr">
                        {field_key}
                      </Text>
                    ),
                  },
                  { head: t('settings.labelBn'), cell: ({ label_bn }) => <bdi>{label_bn}</bdi> },
                  { head: t('settings.fieldType'), cell: ({ field_type }) => field_type },
                  {
                    head: t('settings.status'),
                    cell: ({ active }) => (
                      <Badge color={active ? 'teal' : 'gray'}>
                        {t(active ? 'settings.active' : 'settings.inactive')}
                      </Badge>
                    ),
                  },
                  {
                    head: t('common.actions'),
                    end: true,
                    cell: ({ id, active }) => (
                      <Button
                        size="compact-sm"
                        variant="light"
                        color={active ? 'red' : 'teal'}
                        disabled={setActive.isPending}
                        onClick={() => setActive.press({ id, active: !active })}
                      >
                        {t(active ? 'settings.deactivate' : 'settings.activate')}
                      </Button>
                    ),
                  },
                ]}
              />
            )}
          </Loaded>
        </Stack>
      </PageCard>
    </Stack>
  );
}
