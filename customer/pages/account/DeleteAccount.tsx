import { Button, Card, Group, Stack, Text, Title } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { unregisterStoredDevice } from '../../api/devices';
import { deleteAccount } from '../../api/me';
import { useAuthStore } from '../../frame/session';
import { useSend } from '../../shared/useSend';

export function DeleteAccount() {
  const [asking, setAsking] = useState(false);
  return (
    <section>
      <Title order={2} c="var(--mantine-color-error)">
        Delete account
      </Title>
      <Text size="sm" c="dimmed" mt={4} mb="sm">
        Deleting your account logs you out immediately and you cannot log in again until you verify OTP with
        this number. Your order history stays in the merchant's records.
      </Text>
      {asking ? (
        <Confirmation onCancel={() => setAsking(false)} />
      ) : (
        <Button
          variant="light"
          color="red"
          onClick={() => setAsking(true)}
          data-testid="delete-account-button"
        >
          Delete account
        </Button>
      )}
    </section>
  );
}

function Confirmation({ onCancel }: { onCancel(): void }) {
  const deletion = useSend({
    async mutationFn() {
      await unregisterStoredDevice();
      await deleteAccount({ confirm: true });
    },
    // The route guard then redirects to the login page.
    onSuccess: () => useAuthStore.getState().end('deletion'),
  });
  return (
    <Card style={{ borderColor: 'var(--mantine-color-red-filled)' }}>
      <Stack gap="sm">
        <Text fw={600}>Are you sure? This logs you out immediately.</Text>
        <FailureAlert error={deletion.error} />
        <Group>
          <Button
            variant="filled"
            color="red"
            loading={deletion.isPending}
            onClick={() => deletion.mutate()}
            data-testid="confirm-delete-account-button"
          >
            Yes, delete
          </Button>
          <Button variant="subtle" color="gray" onClick={onCancel}>
            Cancel
          </Button>
        </Group>
      </Stack>
    </Card>
  );
}
