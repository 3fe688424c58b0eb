import { Badge, Group, Select, Table, Text } from '@mantine/core';
import { memo } from 'react';
import type { FunctionCatalogItem } from '../../../api/functionCatalog';
import type { ReleaseStatus } from '../../../frame/accountRecord';
import { useLanguage, useTexts } from '../../../frame/i18n';
import { timeText } from '../../../shared/dateTime';
import classes from './FunctionRow.module.css';
import { FUNCTION_STATUSES, functionStatusColor } from './functionFilters';

interface FunctionRowProps {
  item: FunctionCatalogItem;
  onChoose(item: FunctionCatalogItem, status: ReleaseStatus): void;
}

export const FunctionRow = memo(function FunctionRow({ item, onChoose }: FunctionRowProps) {
  const t = useTexts();
  const [language] = useLanguage();
  const { feature_key: key, status, updated_by } = item;
  const name = (language === 'bn' && item.name_bn) || item.name;
  return (
    <Table.Tr data-testid={`function-row-${key}`}>
      <Table.Td>
        <Text fw={600}>{name}</Text>
        {item.description && (
          <Text size="xs" c="dimmed" lineClamp={2}>
            {item.description}
          </Text>
        )}
      </Table.Td>
      <Table.Td className={classes.key}>{key}</Table.Td>
      <Table.Td>
        <Badge color="gray">{item.module_code}</Badge>
      </Table.Td>
      <Table.Td className={classes.status}>
        <Select
          w={160}
          aria-label={`${t('functionController.colStatus')}: ${name}`}
          data={FUNCTION_STATUSES.map((value) => ({ value, label: t(`functionController.status.${value}`) }))}
          value={status}
          allowDeselect={false}
          leftSection={<Dot status={status} />}
          renderOption={({ option }) => (
            <Group gap="xs">
              <Dot status={option.value} />
              {option.label}
            </Group>
          )}
          onChange={(chosen) => chosen && onChoose(item, chosen)}
          data-testid={`function-status-${key}`}
        />
      </Table.Td>
      <Table.Td className={classes.version}>
        {item.version}
        <Text size="xs" c="dimmed">
          {item.release_stage}
        </Text>
      </Table.Td>
      <Table.Td className={classes.changed} data-never={!item.updated_at || undefined}>
        {timeText(item.updated_at)}
        <Text size="xs" c="dimmed">
          {updated_by ? t('functionController.byUser', { id: updated_by }) : '—'}
        </Text>
      </Table.Td>
    </Table.Tr>
  );
});

function Dot({ status }: { status: ReleaseStatus }) {
  return (
    <span
      className={classes.dot}
      style={{ background: `var(--mantine-color-${functionStatusColor(status)}-filled)` }}
    />
  );
}
