import { Badge, Button, Checkbox, Group, Select, Stack, Text } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { PageHead } from '../../../../common/office/PageHead';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import {
  CUSTOM_FIELD_ENTITY_TYPES,
  type CustomFieldDefinition,
  type CustomFieldEntity,
  customFieldChanges,
  customFieldQueries,
} from '../../../api/settings/customFields';
import { useAuthStore } from '../../../frame/session';
import { NewFieldForm } from './NewFieldForm';

/** The company's custom fields for contacts, orders and products. All users may view the list. */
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
  const canChange = useAuthStore(({ permissions }) => permissions.has('feature.hrm_manager'));
  const actions: DataColumn<CustomFieldDefinition> = {
    head: t('common.actions'),
    end: true,
    phone: [3, 'end'],
    cell: ({ id, active }) => (
      <Button
        size="compact-sm"
        variant="subtle"
        color={active ? 'red' : 'teal'}
        disabled={setActive.isPending}
        onClick={() => setActive.press({ id, active: !active })}
      >
        {t(active ? 'settings.deactivate' : 'settings.activate')}
      </Button>
    ),
  };

  return (
    <Stack className="crm-page">
      <PageHead title={t('settings.fieldsTitle')} note={t('settings.fieldsSubtitle')} />
      {canChange && (
        <PageCard title={t('settings.createField')}>
          <NewFieldForm />
        </PageCard>
      )}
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
          <Loaded query={fields}>
            {(definitions) => (
              <DataTable
                minWidth={680}
                rows={definitions}
                empty={t('settings.emptyFields')}
                columns={[
                  {
                    head: t('settings.entityType'),
                    phone: [3, 'start'],
                    cell: ({ entity_type }) => entity_type,
                  },
                  {
                    head: t('settings.fieldKey'),
                    phone: [2, 'start'],
                    cell: ({ field_key }) => (
                      <Text span inherit ff="monospace" dir="ltr">
                        {field_key}
                      </Text>
                    ),
                  },
                  {
                    head: t('settings.labelBn'),
                    phone: [1, 'start'],
                    cell: ({ label_bn }) => <bdi>{label_bn}</bdi>,
                  },
                  {
                    head: t('settings.fieldType'),
                    phone: [2, 'end'],
                    cell: ({ field_type }) => field_type,
                  },
                  {
                    head: t('settings.status'),
                    phone: [1, 'end'],
                    cell: ({ active }) => (
                      <Badge color={active ? 'teal' : 'gray'}>
                        {t(active ? 'settings.active' : 'settings.inactive')}
                      </Badge>
                    ),
                  },
                  ...(canChange ? [actions] : []),
                ]}
              />
            )}
          </Loaded>
          <FailureAlert error={setActive.error} />
        </Stack>
      </PageCard>
    </Stack>
  );
}
