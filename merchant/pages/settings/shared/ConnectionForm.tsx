import { Button, Group, SimpleGrid, Stack } from '@mantine/core';
import type { FormEvent, ReactNode } from 'react';
import type { PressableChange } from '../../../../common/office/calls/useChange';
import type { RecordForm } from '../../../../common/office/form/useRecordForm';
import type { Outcome } from './Outcome';

interface ConnectionFormProps<Access> {
  form: Pick<RecordForm<object>, 'submit' | 'isPending'>;
  outcome: Outcome;
  /** Asks the other side whether it knows this access; null while something is missing. */
  access: Access | null;
  test: PressableChange<Access>;
  isNamed: boolean;
  testText: string;
  connectText: string;
  /** Stands before the buttons. */
  start?: ReactNode;
  children: ReactNode;
}

/** Connects another company's service: what it wants to know, tried first or connected at once. */
export function ConnectionForm<Access>(props: ConnectionFormProps<Access>) {
  const { form, outcome, access, test, isNamed, testText, connectText, start, children } = props;
  const isReady = access !== null && isNamed;

  function submit(event: FormEvent) {
    event.preventDefault();
    if (isReady) form.submit();
  }

  return (
    // What is wrong with an address the service says, as it does after a test.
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
