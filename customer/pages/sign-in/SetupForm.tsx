import { Button, Stack, Text } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { setPassword as savePassword } from '../../api/signIn';
import { EmailAndPasswordFields } from '../../shared/EmailAndPasswordFields';
import { useSend } from '../../shared/useSend';

/** Offers to set e-mail address and password after a sign-in with a code. */
export function SetupForm({ onDone }: { onDone(): void }) {
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const save = useSend({ mutationFn: () => savePassword(email, password), onSuccess: onDone });
  return (
    <form
      onSubmit={(event) => {
        event.preventDefault();
        save.mutate();
      }}
    >
      <Stack>
        <div>
          <Text fw={600}>Add email & password</Text>
          <Text size="sm" c="dimmed">
            Next time you can log in without OTP. You can skip this now and add it later from the "My account"
            page.
          </Text>
        </div>
        <EmailAndPasswordFields
          email={email}
          onEmail={setEmail}
          password={password}
          onPassword={setPassword}
        />
        <FailureAlert error={save.error} />
        <Button type="submit" variant="filled" fullWidth loading={save.isPending}>
          Add
        </Button>
        <Button variant="subtle" onClick={onDone}>
          Not now
        </Button>
      </Stack>
    </form>
  );
}
