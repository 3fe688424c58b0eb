import { Button, Stack, Text, TextInput } from '@mantine/core';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import type { Sending } from '../../shared/useSend';

interface PhoneFormProps {
  /** Explains what the number is used for. */
  prompt: string;
  phone: string;
  onChange(phone: string): void;
  request: Sending;
  onSend(): void;
  onBack?: () => void;
}

export function PhoneForm({ prompt, phone, onChange, request, onSend, onBack }: PhoneFormProps) {
  return (
    <form
      onSubmit={(event) => {
        event.preventDefault();
        onSend();
      }}
    >
      <Stack>
        <Text size="sm">{prompt}</Text>
        <TextInput
          aria-label="Mobile number"
          placeholder="01XXXXXXXXX"
          type="tel"
          autoComplete="tel"
          required
          value={phone}
          onChange={(event) => onChange(event.currentTarget.value)}
        />
        <FailureAlert error={request.error} />
        <Button type="submit" variant="filled" fullWidth loading={request.isPending}>
          Send OTP
        </Button>
        {onBack && (
          <Button variant="subtle" onClick={onBack}>
            Back to login
          </Button>
        )}
      </Stack>
    </form>
  );
}
