import { Button, Group, Stack, Text } from '@mantine/core';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { CODE_LENGTH, OneTimeCodeInput } from '../../../common/session/OneTimeCodeInput';
import type { Sending } from '../../shared/useSend';

interface CodeFormProps {
  phone: string;
  code: string;
  onChange(code: string): void;
  verification: Sending;
  request: Sending;
  resent: boolean;
  onResend(): void;
  onChangeNumber(): void;
}

export function CodeForm({ phone, code, onChange, verification, request, ...rest }: CodeFormProps) {
  const prompt = `Enter the 6-digit code sent to ${phone}`;
  const error = verification.error ?? request.error;
  return (
    <form
      onSubmit={(event) => {
        event.preventDefault();
        verification.mutate();
      }}
    >
      <Stack align="center">
        <Text size="sm" ta="center">
          {prompt}
        </Text>
        <OneTimeCodeInput value={code} onChange={onChange} label={prompt} autoFocus />
        <FailureAlert error={error} />
        {rest.resent && !error && (
          <Text size="sm" c="dimmed" role="status">
            A new code was sent.
          </Text>
        )}
        <Button
          type="submit"
          variant="filled"
          fullWidth
          loading={verification.isPending}
          disabled={code.length !== CODE_LENGTH}
        >
          Verify
        </Button>
        <Group justify="center" gap="xs">
          <Button variant="subtle" disabled={request.isPending} onClick={rest.onResend}>
            Resend code
          </Button>
          <Button variant="subtle" onClick={rest.onChangeNumber}>
            Change number
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
