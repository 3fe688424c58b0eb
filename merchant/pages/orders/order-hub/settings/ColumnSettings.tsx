import { Badge, Code, Divider, Group, Loader, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import type { WorkflowCode } from '../../../../api/orders/orders';
import { type WorkflowColumn, workflowQueries } from '../../../../api/orders/orderWorkflows';
import { ColumnNamesForm } from './ColumnNamesForm';
import { ColumnPlace } from './ColumnPlace';
import { ColumnStatusForm } from './ColumnStatusForm';
import { ColumnTransitions } from './ColumnTransitions';
import { ColumnVisibility } from './ColumnVisibility';
import { type ColumnPermissions, editableParts, isStatusLocked } from './columnRules';
import type { ColumnPartProps } from './SettingsPart';
import { SubbucketEditor } from './SubbucketEditor';
import { useSubbuckets } from './useSubbuckets';

interface ColumnSettingsProps extends ColumnPermissions {
  workflow: WorkflowCode;
  column: WorkflowColumn;
  columns: readonly WorkflowColumn[];
  focusNewSubbucket: boolean;
  onHidden: () => void;
}

export function ColumnSettings(props: ColumnSettingsProps) {
  const { workflow, column, columns, canManageTransitions, focusNewSubbucket, onHidden } = props;
  const { t } = useTranslation();
  const parts = editableParts(column, props);
  const { maps_to_status_code: status } = column;
  const matrix = useQuery({ ...workflowQueries.matrix(), enabled: parts.transitions });
  const subbuckets = useSubbuckets({ enabled: parts.subbuckets });
  const part: ColumnPartProps = { workflow, column };
  return (
    <Stack gap="lg">
      <Group gap="xs">
        <Code>{column.column_key}</Code>
        {status && <Badge dir="ltr">→ {status}</Badge>}
        {column.is_draft && <Badge color="gray">{t('settings.workflowColumnsDraft')}</Badge>}
        {column.is_system && <Badge color="gray">{t('settings.workflowColumnsSystem')}</Badge>}
        {isStatusLocked(column) && <Badge color="orange">{t('orders.columnStatusLockedBadge')}</Badge>}
      </Group>
      {parts.names && <ColumnNamesForm {...part} />}
      {parts.place && <ColumnPlace {...part} columns={columns} />}
      {parts.status && <ColumnStatusForm {...part} />}
      {parts.transitions && status && (
        <ColumnTransitions
          {...part}
          status={status}
          matrix={matrix}
          subbuckets={parts.subbuckets ? subbuckets : null}
        />
      )}
      {canManageTransitions && !status && <Text c="dimmed">{t('orders.columnConfigNoTransitions')}</Text>}
      {parts.subbuckets && (
        <>
          <Divider />
          {/* Loaded last, or the parts above would push the form for a new subbucket out of view. */}
          {matrix.isLoading || subbuckets.list.isLoading ? (
            <Loader size="sm" />
          ) : (
            <SubbucketEditor subbuckets={subbuckets} startsCreating={focusNewSubbucket} />
          )}
        </>
      )}
      {parts.visibility && (
        <>
          <Divider />
          <ColumnVisibility {...part} onHidden={onHidden} />
        </>
      )}
      {!Object.values(parts).includes(true) && (
        <Text c="dimmed">{t('orders.columnConfigNothingEditable')}</Text>
      )}
    </Stack>
  );
}
