import { Button, Group, Stack, Text } from '@mantine/core';
import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { isRefusal, type LastPress } from '../../../common/calls/sendOnce';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { CODE_LENGTH, OneTimeCodeInput } from '../../../common/session/OneTimeCodeInput';
import { PHONES_KEY, requestPhoneOtp, verifyPhone } from '../../api/me';
import { orderKeys } from '../../api/orders';
import { useSend } from '../../shared/useSend';

interface NumberCodeFormProps {
  phone: string;
  onVerified(): void;
  onChangeNumber(): void;
}

export function NumberCodeForm({ phone, onVerified, onChangeNumber }: NumberCodeFormProps) {
  const queryClient = useQueryClient();
  const [code, setCode] = useState('');
  const [lastPress] = useState<LastPress>({});
  const verification = useSend({
    mutationFn: () =>
      verifyPhone({ phone, otp: code }, { lastPress }).catch((error: unknown) => {
        // Clears a wrong code, but keeps it after a network error, when it may still be valid.
        if (isRefusal(error)) setCode('');
        throw error;
      }),
    onSuccess() {
      void queryClient.invalidateQueries({ queryKey: PHONES_KEY });
      // The list now includes the new number's orders.
      void queryClient.invalidateQueries({ queryKey: orderKeys.lists });
      onVerified();
    },
  });
  const request = useSend({
    mutationFn: () => requestPhoneOtp(phone),
    onMutate: verification.reset,
    onSuccess: () => setCode(''),
  });
  const error = verification.error ?? request.error;
  const prompt = `Enter the 6-digit code sent to ${phone}`;
  return (
    <form
      onSubmit={(event) => {
        event.preventDefault();
        verification.mutate();
      }}
    >
      <Stack gap="sm" align="start">
        <Text size="sm" c="dimmed">
          {prompt}
        </Text>
        <div data-testid="add-phone-otp-input">
          <OneTimeCodeInput value={code} onChange={setCode} label={prompt} autoFocus />
        </div>
        <FailureAlert error={error} />
        {request.isSuccess && !error && (
          <Text size="sm" c="dimmed" role="status">
            A new code was sent.
          </Text>
        )}
        <Group gap="xs">
          <Button
            type="submit"
            variant="filled"
            loading={verification.isPending}
            disabled={code.length !== CODE_LENGTH}
          >
            Verify
          </Button>
          <Button variant="subtle" loading={request.isPending} onClick={() => request.mutate()}>
            Resend code
          </Button>
          <Button variant="subtle" onClick={onChangeNumber}>
            Change number
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
