import { Button, PasswordInput, Stack, TextInput } from '@mantine/core';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import type { Sending } from '../../shared/useSend';

interface PasswordFormProps {
  identifier: string;
  password: string;
  onChange(values: { identifier: string; password: string }): void;
  signIn: Sending;
  onForgotten(): void;
}

export function PasswordForm({ identifier, password, onChange, signIn, onForgotten }: PasswordFormProps) {
  return (
    <form
      onSubmit={(event) => {
        event.preventDefault();
        signIn.mutate();
      }}
    >
      <Stack>
        <TextInput
          label="Email or mobile number"
          placeholder="you@mail.bd or 01XXXXXXXXX"
          autoComplete="username"
          required
          withAsterisk={false}
          value={identifier}
          onChange={(event) => onChange({ identifier: event.currentTarget.value, password })}
        />
        <PasswordInput
          label="Password"
          autoComplete="current-password"
          required
          withAsterisk={false}
          value={password}
          onChange={(event) => onChange({ identifier, password: event.currentTarget.value })}
        />
        <FailureAlert error={signIn.error} />
        <Button type="submit" variant="filled" fullWidth loading={signIn.isPending}>
          Log in
        </Button>
        <Button variant="subtle" onClick={onForgotten}>
          Forgot password?
        </Button>
      </Stack>
    </form>
  );
}
