import { Button, Card, PasswordInput, Stack, Text, Title } from '@mantine/core';
import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { ME_KEY } from '../../api/me';
import { setPassword as savePassword } from '../../api/signIn';
import { EmailAndPasswordFields, SHORTEST_PASSWORD } from '../../shared/EmailAndPasswordFields';
import { useSend } from '../../shared/useSend';
import { SavedNote } from './shared/SavedNote';

/** Sets a password as an alternative to codes. `known` is the current e-mail address, if any. */
export function PasswordSection({ email: known }: { email: string | null }) {
  const queryClient = useQueryClient();
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const [repeated, setRepeated] = useState('');
  const save = useSend({
    mutationFn: () => savePassword(email, password),
    onSuccess() {
      void queryClient.invalidateQueries({ queryKey: ME_KEY });
      setPassword('');
      setRepeated('');
    },
  });
  return (
    <section>
      <Title order={2}>Email & password</Title>
      <Text size="sm" c="dimmed" mt={4} mb="sm">
        {known
          ? `You can also log in with ${known} and a password instead of requesting an OTP each time. Setting a new password disables the previous one.`
          : 'Set an email and password to log in without OTP next time. Phone OTP login keeps working — this is only an alternative.'}
      </Text>
      <Card>
        <form
          onSubmit={(event) => {
            event.preventDefault();
            save.mutate();
          }}
        >
          <Stack>
            <EmailAndPasswordFields
              email={email}
              onEmail={setEmail}
              password={password}
              onPassword={setPassword}
            />
            <PasswordInput
              label="Repeat password"
              autoComplete="new-password"
              required
              withAsterisk={false}
              error={repeated && repeated !== password && 'Passwords do not match'}
              value={repeated}
              onChange={(event) => setRepeated(event.currentTarget.value)}
              data-testid="set-password-confirm-input"
            />
            <FailureAlert error={save.error} />
            {save.isSuccess && <SavedNote data-testid="set-password-success">Password saved.</SavedNote>}
            <Button
              type="submit"
              style={{ alignSelf: 'start' }}
              loading={save.isPending}
              disabled={password !== repeated || password.length < SHORTEST_PASSWORD}
              data-testid="set-password-submit"
            >
              {known ? 'Change password' : 'Set'}
            </Button>
          </Stack>
        </form>
      </Card>
    </section>
  );
}
