import { TextInput } from '@mantine/core';
import { requestEmailChange } from '../../../api/credentials';
import { useAuth } from '../../../frame/AuthProvider';
import { useTexts } from '../../../frame/i18n';
import { SubmitForm } from '../../../shared/SubmitForm';
import { CurrentPassword } from './CurrentPassword';
import { SectionCard } from './SectionCard';

/** The address only changes when the link in the confirmation mail is opened. */
export function EmailSection() {
  const t = useTexts();
  const { email } = useAuth();
  return (
    <SectionCard title={t('security.changeEmailTitle')}>
      <SubmitForm<'email' | 'current'>
        submitLabel={t('security.sendConfirmationEmail')}
        onSubmit={async (typed) => {
          await requestEmailChange(typed.current, typed.email);
          return t('security.changeEmailRequestSuccess', { email: typed.email });
        }}
      >
        <TextInput
          label={t('security.changeEmailCurrentLabel')}
          value={email ?? ''}
          disabled
          readOnly
          // Mantine fades disabled fields too much to be readable.
          styles={{ input: { opacity: 1, color: 'var(--mantine-color-dimmed)' } }}
        />
        <TextInput
          label={t('security.newEmailLabel')}
          name="email"
          type="email"
          autoComplete="off"
          required
        />
        <CurrentPassword description={t('security.changeEmailPasswordRequired')} />
      </SubmitForm>
    </SectionCard>
  );
}
