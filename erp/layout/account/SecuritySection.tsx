import { Stack, Tabs, Text } from '@mantine/core';
import { useTranslation } from '../../frame/useTranslation';
import { ChangePassword } from './ChangePassword';
import { DeleteAccountSection } from './DeleteAccountSection';
import { TwoFactorSettings } from './TwoFactorSettings';

export function SecuritySection() {
  const { t } = useTranslation();
  return (
    <Stack>
      <Text c="dimmed">{t('settings.security.description')}</Text>
      <Tabs defaultValue="password" keepMounted={false}>
        <Tabs.List mb="md">
          <Tabs.Tab value="password" px={0} me="md" fz={13}>
            {t('settings.security.changePassword')}
          </Tabs.Tab>
          <Tabs.Tab value="twoFactor" px={0} fz={13}>
            {t('settings.security.twoFactor')}
          </Tabs.Tab>
          <Tabs.Tab value="delete" px={0} ms="auto" fz={13} c="red">
            {t('settings.security.deleteAccount')}
          </Tabs.Tab>
        </Tabs.List>
        <Tabs.Panel value="password">
          <ChangePassword />
        </Tabs.Panel>
        <Tabs.Panel value="twoFactor">
          <TwoFactorSettings />
        </Tabs.Panel>
        <Tabs.Panel value="delete">
          <DeleteAccountSection />
        </Tabs.Panel>
      </Tabs>
    </Stack>
  );
}
