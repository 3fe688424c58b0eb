import { Badge, Select, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { DataTable } from '../../../../common/office/table/DataTable';
import {
  FUNCTION_STATUSES,
  type FunctionCatalogItem,
  functionStatusColor,
} from '../../../api/settings/functionController';
import type { FunctionStatus } from '../../../frame/session';
import { formatTimestamp } from '../shared/formatTimestamp';
import { functionCategoryOf, functionDisplayName } from './functionGroups';

interface FunctionTableProps {
  items: readonly FunctionCatalogItem[];
  isBusy: boolean;
  onChoose(item: FunctionCatalogItem, status: FunctionStatus): void;
}

export function FunctionTable({ items, isBusy, onChoose }: FunctionTableProps) {
  const { t, i18n } = useTranslation();
  return (
    <DataTable
      highlightOnHover
      layout="fixed"
      minWidth={720}
      rows={items}
      columns={[
        {
          head: t('functionController.colName'),
          phone: [1, 'start'],
          width: '32%',
          cell: (item) => (
            <>
              <b>{functionDisplayName(item, i18n.language)}</b>
              {item.description && (
                <Text size="xs" c="dimmed" lineClamp={2}>
                  {item.description}
                </Text>
              )}
            </>
          ),
        },
        {
          head: t('functionController.colKey'),
          phone: [2, 'start'],
          width: '20%',
          cell: ({ feature_key: key }) => {
            const isNav = functionCategoryOf(key) === 'nav';
            return (
              <>
                <Text size="xs" ff="monospace" dir="ltr" style={{ overflowWrap: 'anywhere' }}>
                  {key}
                </Text>
                <Badge variant="dot" color={isNav ? 'blue' : 'teal'}>
                  {t(isNav ? 'functionController.categoryNav' : 'functionController.categoryFeature')}
                </Badge>
              </>
            );
          },
        },
        {
          head: t('functionController.colStatus'),
          phone: [3, 'start'],
          width: '20%',
          cell: (item) => (
            <>
              <Select
                w={160}
                allowDeselect={false}
                disabled={isBusy}
                aria-label={`${t('functionController.colStatus')}: ${item.name}`}
                data={FUNCTION_STATUSES.map((value) => ({
                  value,
                  label: t(`functionController.status.${value}`),
                }))}
                renderOption={({ option }) => (
                  <Badge variant="dot" color={functionStatusColor(option.value)}>
                    {option.label}
                  </Badge>
                )}
                value={item.status}
                onChange={(value) =>
                  value && value !== item.status && onChoose(item, value as FunctionStatus)
                }
              />
              {item.force_released && (
                <Badge color="orange" mt={4}>
                  {t('functionController.forceReleased')}
                </Badge>
              )}
            </>
          ),
        },
        {
          head: t('functionController.colVersion'),
          phone: [1, 'end'],
          width: '13%',
          cell: ({ version, release_stage }) => (
            <>
              {version}
              <Text size="xs" c="dimmed">
                {release_stage}
              </Text>
            </>
          ),
        },
        {
          head: t('functionController.colLastChanged'),
          phone: [3, 'end'],
          width: '15%',
          cell: ({ updated_at, updated_by: id }) => (
            <>
              <bdi>{formatTimestamp(updated_at, i18n.language)}</bdi>
              <Text size="xs" c="dimmed">
                {id === null ? '—' : t('functionController.updatedBy', { id })}
              </Text>
            </>
          ),
        },
      ]}
    />
  );
}
