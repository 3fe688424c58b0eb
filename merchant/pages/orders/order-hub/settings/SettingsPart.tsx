import { Stack, Text, Title } from '@mantine/core';
import { type ReactNode, useId } from 'react';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import type { WorkflowCode } from '../../../../api/orders/orders';
import type { WorkflowColumn } from '../../../../api/orders/orderWorkflows';

/** Common props for all parts of a column's settings. */
export interface ColumnPartProps {
  workflow: WorkflowCode;
  column: WorkflowColumn;
}

interface SettingsPartProps {
  title: string;
  hint?: string;
  /** Error of the last change. */
  error?: unknown;
  children: ReactNode;
}

/** A group of settings with a title. */
export function SettingsPart({ title, hint, error, children }: SettingsPartProps) {
  const titleId = useId();
  return (
    <Stack component="section" aria-labelledby={titleId} gap="sm">
      <div>
        <Title order={3} size="h4" id={titleId}>
          {title}
        </Title>
        {hint && (
          <Text size="sm" c="dimmed">
            {hint}
          </Text>
        )}
      </div>
      {children}
      <FailureAlert error={error} />
    </Stack>
  );
}
