import { Button, Divider } from '@mantine/core';
import { useState } from 'react';
import { deleteAccount } from '../../../api/credentials';
import { useAuth } from '../../../frame/AuthProvider';
import { useTexts } from '../../../frame/i18n';
import { SubmitForm } from '../../../shared/SubmitForm';
import { CurrentPassword } from './CurrentPassword';
import { SectionCard } from './SectionCard';

export function DeleteAccountSection() {
  const t = useTexts();
  const { logout } = useAuth();
  const [open, setOpen] = useState(false);
  /** Kept here, so that it survives closing the form. */
  const [password, setPassword] = useState('');

  async function submit() {
    await deleteAccount(password);
    logout();
    return undefined;
  }

  return (
    <SectionCard title={t('security.deleteTitle')} help={t('security.deleteHelp')} danger>
      {open ? (
        <>
          <Divider />
          <SubmitForm
            submitLabel={t('security.deleteConfirm')}
            submitProps={{ variant: 'filled', color: 'red' }}
            cancel={<Button onClick={() => setOpen(false)}>{t('security.deleteCancel')}</Button>}
            onSubmit={submit}
          >
            <CurrentPassword
              autoFocus
              value={password}
              onChange={(event) => setPassword(event.currentTarget.value)}
            />
          </SubmitForm>
        </>
      ) : (
        <Button onClick={() => setOpen(true)} style={{ alignSelf: 'flex-start' }}>
          {t('security.deleteStart')}
        </Button>
      )}
    </SectionCard>
  );
}
