import { Button, Stack, Title } from '@mantine/core';
import type { ReactNode } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { ignoreHeldEnter } from '../../../../common/office/form/ignoreHeldEnter';

interface RuntimeBlockProps {
  title: string;
  submitText: string;
  change: { isPending: boolean; error: unknown };
  isIncomplete?: boolean;
  onSubmit: () => void;
  /** The fields. */
  children: ReactNode;
  /** Result of the last success. Hidden after the next failure. */
  result: ReactNode;
}

/** Form for one operation, with the result below its button. */
export function RuntimeBlock(props: RuntimeBlockProps) {
  const { title, submitText, change, isIncomplete = false, onSubmit, children, result } = props;
  return (
    <form
      onKeyDown={ignoreHeldEnter}
      onSubmit={(event) => {
        event.preventDefault();
        if (!isIncomplete) onSubmit();
      }}
    >
      <Stack gap="sm">
        <Title order={3} size="h4">
          {title}
        </Title>
        {children}
        <Button type="submit" disabled={isIncomplete} loading={change.isPending}>
          {submitText}
        </Button>
        <FailureAlert error={change.error} />
        <div role="status">{change.error ? null : result}</div>
      </Stack>
    </form>
  );
}
