import { Anchor, Group, Stack, Title } from '@mantine/core';
import { isNativePlatform } from '../../../common/device/bridge';
import { START_PAGE_SWITCH } from '../../../common/session/handoff';
import { useMe } from '../../shared/useMe';
import { AddNumber } from './AddNumber';
import { DeleteAccount } from './DeleteAccount';
import { PasswordSection } from './PasswordSection';
import { PhoneNumbers } from './PhoneNumbers';

export default function AccountPage() {
  const { data: me } = useMe();
  return (
    <Stack maw={560} gap="xl" align="stretch">
      <section>
        <Group justify="space-between" mb="md">
          <Title order={1}>My numbers</Title>
          {isNativePlatform() && (
            <Anchor href={START_PAGE_SWITCH} size="sm" data-testid="switch-portal-link">
              Switch portal
            </Anchor>
          )}
        </Group>
        <Stack gap="xs" align="stretch">
          <PhoneNumbers />
          <AddNumber />
        </Stack>
      </section>
      <PasswordSection email={me?.email ?? null} />
      <DeleteAccount />
    </Stack>
  );
}
