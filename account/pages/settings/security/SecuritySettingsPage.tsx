import { Alert, Anchor, Group, SimpleGrid, Stack, Text, Title } from '@mantine/core';
import { Link } from 'react-router';
import { useAuth } from '../../../frame/AuthProvider';
import { useTexts } from '../../../frame/i18n';
import { AccountAlertsPanel } from './AccountAlertsPanel';
import { DeleteAccountSection } from './DeleteAccountSection';
import { EmailSection } from './EmailSection';
import { MfaSection } from './MfaSection';
import { NotificationPreferencesSection } from './NotificationPreferencesSection';
import { PasswordSection } from './PasswordSection';
import { RecoveryEmailSection } from './RecoveryEmailSection';
import { SessionsSection } from './SessionsSection';

export default function SecuritySettingsPage() {
  const t = useTexts();
  const { email, mustChangePassword } = useAuth();
  const forced = mustChangePassword === true;
  return (
    <Stack gap="lg">
      <Group justify="space-between">
        <div>
          <Title order={1}>{t(forced ? 'security.setNewPasswordTitle' : 'security.titleDefault')}</Title>
          <Text size="sm" c="dimmed">
            {email ?? t('security.subtitleFallback')}
          </Text>
        </div>
        {!forced && (
          <Anchor component={Link} to="/" size="sm" fw={500}>
            {t('security.backToAccount')}
          </Anchor>
        )}
      </Group>
      {forced ? <ForcedSetup /> : <AllSections />}
      <Anchor component={Link} to="/forgot-password" size="sm" fw={500}>
        {t('security.forgotCurrentPassword')}
      </Anchor>
    </Stack>
  );
}

function ForcedSetup() {
  const t = useTexts();
  return (
    <Stack maw={640}>
      <Alert color="orange">{t('security.forcedSetupAlert')}</Alert>
      <PasswordSection forced />
    </Stack>
  );
}

function AllSections() {
  const t = useTexts();
  return (
    <>
      <section>
        <SectionLabel>{t('security.sectionSignIn')}</SectionLabel>
        <SimpleGrid cols={{ base: 1, sm: 2, xl: 4 }}>
          <PasswordSection forced={false} />
          <EmailSection />
          <MfaSection />
          <RecoveryEmailSection />
        </SimpleGrid>
      </section>
      <section>
        <SectionLabel>{t('security.sectionDevices')}</SectionLabel>
        <SimpleGrid cols={{ base: 1, sm: 2, lg: 3 }}>
          <SessionsSection />
          <AccountAlertsPanel />
          <NotificationPreferencesSection />
        </SimpleGrid>
      </section>
      <section>
        <SectionLabel>{t('security.sectionDanger')}</SectionLabel>
        <SimpleGrid cols={{ base: 1, sm: 2 }}>
          <DeleteAccountSection />
        </SimpleGrid>
      </section>
    </>
  );
}

function SectionLabel({ children }: { children: string }) {
  return (
    <Title order={2} size="xs" fw={600} c="dimmed" tt="uppercase" mb="xs">
      {children}
    </Title>
  );
}
