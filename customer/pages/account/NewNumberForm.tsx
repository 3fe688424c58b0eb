import { Button, Group, Stack, TextInput } from '@mantine/core';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { requestPhoneOtp } from '../../api/me';
import { useSend } from '../../shared/useSend';

interface NewNumberFormProps {
  phone: string;
  onChange(phone: string): void;
  /** `phone` is in the service's own format. */
  onSent(phone: string): void;
  onCancel(): void;
}

export function NewNumberForm({ phone, onChange, onSent, onCancel }: NewNumberFormProps) {
  const request = useSend({ mutationFn: () => requestPhoneOtp(phone) });
  return (
    <form
      onSubmit={(event) => {
        event.preventDefault();
        request.mutate(undefined, { onSuccess: (answer) => onSent(answer.phone) });
      }}
    >
      <Stack gap="sm">
        <TextInput
          autoFocus
          label="New mobile number"
          placeholder="01XXXXXXXXX"
          type="tel"
          autoComplete="tel"
          required
          withAsterisk={false}
          value={phone}
          onChange={(event) => onChange(event.currentTarget.value)}
          data-testid="add-phone-input"
        />
        <FailureAlert error={request.error} />
        <Group>
          <Button type="submit" variant="filled" loading={request.isPending}>
            Send OTP
          </Button>
          <Button variant="subtle" color="gray" onClick={onCancel}>
            Cancel
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
