import { Button, Stack, Text } from '@mantine/core';
import { useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { FailureAlert } from '../../../common/FailureAlert';
import { CODE_LENGTH, OneTimeCodeInput } from '../../../common/OneTimeCodeInput';
import { PHONES_KEY, verifyPhone } from '../../api/me';
import { orderKeys } from '../../api/orders';
import { useSend } from '../../shared/useSend';

export function NumberCodeForm({ phone, onVerified }: { phone: string; onVerified(): void }) {
  const queryClient = useQueryClient();
  const [code, setCode] = useState('');
  const verification = useSend({
    mutationFn: () => verifyPhone(phone, code),
    onSuccess() {
      void queryClient.invalidateQueries({ queryKey: PHONES_KEY });
      // The orders of the new number now belong to this consumer.
      void queryClient.invalidateQueries({ queryKey: orderKeys.lists });
      onVerified();
    },
  });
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
        <FailureAlert error={verification.error} />
        <Button
          type="submit"
          variant="filled"
          loading={verification.isPending}
          disabled={code.length !== CODE_LENGTH}
        >
          Verify
        </Button>
      </Stack>
    </form>
  );
}
