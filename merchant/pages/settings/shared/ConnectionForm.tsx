import { Button, Group, SimpleGrid, Stack } from '@mantine/core';
import type { FormEvent, ReactNode } from 'react';
import type { PressableChange } from '../../../../common/office/calls/useChange';
import type { RecordForm } from '../../../../common/office/form/useRecordForm';
import type { Outcome } from './Outcome';

interface ConnectionFormProps<Access> {
  form: Pick<RecordForm<object>, 'submit' | 'isPending'>;
  outcome: Outcome;
  /** Credentials to test; null while they are incomplete. */
  access: Access | null;
  test: PressableChange<Access>;
  isNamed: boolean;
  testText: string;
  connectText: string;
  /** Shown before the buttons. */
  start?: ReactNode;
  children: ReactNode;
}

/** Form to connect an external service. The credentials can be tested first. */
export function ConnectionForm<Access>(props: ConnectionFormProps<Access>) {
  const { form, outcome, access, test, isNamed, testText, connectText, start, children } = props;
  const isReady = access !== null && isNamed;

  function submit(event: FormEvent) {
    event.preventDefault();
    if (isReady) form.submit();
  }

  return (
    // Without browser validation: the service reports invalid URLs, like it does after a test.
    <form noValidate onSubmit={submit}>
      <Stack>
        <SimpleGrid cols={{ base: 1, sm: 2 }}>{children}</SimpleGrid>
        <Group justify={start ? 'space-between' : 'flex-end'}>
          {start}
          <Group gap="xs" grow preventGrowOverflow={false} flex={{ base: '1 0 100%', sm: '0 1 auto' }}>
            <Button disabled={!access} loading={test.isPending} onClick={() => access && test.press(access)}>
              {testText}
            </Button>
            <Button type="submit" variant="filled" disabled={!isReady} loading={form.isPending}>
              {connectText}
            </Button>
          </Group>
        </Group>
        {outcome.alert}
      </Stack>
    </form>
  );
}
