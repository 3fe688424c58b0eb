import { Alert, Button, type ButtonProps, Group, Stack } from '@mantine/core';
import { type FormEvent, type ReactNode, useState } from 'react';
import { FailureAlert } from '../../common/failures/FailureAlert';
import { type SendOnce, useActions } from './useActions';

interface SubmitFormProps<Field extends string> {
  /**
   * Sends the values, by the fields' names. An error is shown above the fields, which keep their values; the returned
   * text is shown there as a success message.
   */
  onSubmit(typed: Record<Field, string>, once: SendOnce): Promise<string | undefined>;
  /** A failure to show before the first submission. */
  firstFailure?: string | undefined;
  submitLabel: string;
  submitProps?: ButtonProps;
  /** Shown beside the submit button. */
  cancel?: ReactNode;
  children: ReactNode;
}

/** Scrolls to the message above the fields, which may be off-screen from the submit button on a phone. */
const reveal = (news: HTMLElement | null) => news?.scrollIntoView({ block: 'nearest' });

export function SubmitForm<Field extends string>(props: SubmitFormProps<Field>) {
  const { onSubmit, firstFailure, submitLabel, submitProps, cancel, children } = props;
  const { busy, failure, run } = useActions({ firstFailure });
  const [success, setSuccess] = useState('');

  async function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault();
    const form = event.currentTarget;
    const typed = Object.fromEntries(new FormData(form)) as Record<Field, string>;
    setSuccess('');
    await run('submit', async (once) => {
      setSuccess((await onSubmit(typed, once)) ?? '');
      form.reset();
    });
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <FailureAlert error={failure} />
        {success && (
          <Alert color="green" ref={reveal} style={{ scrollMarginBlock: 84 }}>
            {success}
          </Alert>
        )}
        {children}
        <Group gap="xs">
          {cancel}
          <Button type="submit" loading={busy !== null} {...submitProps}>
            {submitLabel}
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
