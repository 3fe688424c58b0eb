import { Badge, Group, Text, TextInput } from '@mantine/core';
import { setRecoveryEmail } from '../../../api/credentials';
import { useAuth } from '../../../frame/AuthProvider';
import { useTexts } from '../../../frame/i18n';
import { SubmitForm } from '../../../shared/SubmitForm';
import { SectionCard } from './SectionCard';

export function RecoveryEmailSection() {
  const t = useTexts();
  const { suggestions, refresh } = useAuth();
  const address = suggestions?.recovery_email;
  const verified = suggestions?.recovery_email_verified === true;
  return (
    <SectionCard title={t('security.recoveryTitle')} help={t('security.recoveryHelp')}>
      {address && (
        <Group gap="xs">
          <Text size="sm" fw={500} style={{ overflowWrap: 'anywhere' }}>
            {address}
          </Text>
          <Badge color={verified ? 'green' : 'yellow'}>
            {t(verified ? 'security.recoveryVerified' : 'security.recoveryUnverified')}
          </Badge>
        </Group>
      )}
      <SubmitForm<'email'>
        submitLabel={t('security.recoverySave')}
        onSubmit={async ({ email }) => {
          // Also after a failure: if only the response got lost, the address is saved.
          const { email_sent } = await setRecoveryEmail(email).finally(refresh);
          return t(email_sent ? 'security.recoverySavedSent' : 'security.recoverySavedNoMail');
        }}
      >
        <TextInput
          label={t('security.recoveryEmailLabel')}
          name="email"
          type="email"
          autoComplete="off"
          required
        />
      </SubmitForm>
    </SectionCard>
  );
}
