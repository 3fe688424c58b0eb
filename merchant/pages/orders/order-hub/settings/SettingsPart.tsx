import { Stack, Text, Title } from '@mantine/core';
import { type ReactNode, useId } from 'react';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import type { WorkflowCode } from '../../../../api/orders/orders';
import type { WorkflowColumn } from '../../../../api/orders/orderWorkflows';

/** What every part of a column's settings is given. */
export interface ColumnPartProps {
  workflow: WorkflowCode;
  column: WorkflowColumn;
}

interface SettingsPartProps {
  title: string;
  hint?: string;
  /** What went wrong with the last change of them. */
  error?: unknown;
  children: ReactNode;
}

/** Some settings that belong together, under their name. */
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
