import { Alert, Button, Group, Modal, PasswordInput, Stack, Text, TextInput } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { type FormEvent, useState } from 'react';
import { useNavigate } from 'react-router';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import { gatewayChanges } from '../../api/administration/gateway';
import { openRecoveryPage } from '../../frame/pause';
import { useSession } from '../../frame/session';
import { useTranslation } from '../../frame/useTranslation';

const CONFIRMATION = 'DELETE';

export function DeleteAccountSection() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const [isOpen, dialog] = useDisclosure();
  const [password, setPassword] = useState('');
  const [word, setWord] = useState('');
  const remove = useChange(gatewayChanges.deleteMyAccount, {
    onDone({ status_url }) {
      const token = new URLSearchParams(status_url?.split('?')[1]).get('token');
      if (token) {
        const path = `/account/deletion-status?token=${encodeURIComponent(token)}`;
        return openRecoveryPage(navigate, path, 'end');
      }
      useSession.getState().end();
    },
  });
  const isConfirmed = password !== '' && word === CONFIRMATION;

  function submit(event: FormEvent) {
    event.preventDefault();
    if (isConfirmed) remove.press(password);
  }

  return (
    <Alert color="red" title={t('settings.delete.title')} data-keep={isOpen || undefined}>
      <Stack align="flex-start">
        {t('settings.delete.description')}
        <Button variant="filled" color="red" onClick={dialog.open}>
          {t('settings.delete.openButton')}
        </Button>
      </Stack>
      <Modal
        opened={isOpen}
        onClose={dialog.close}
        title={t('settings.delete.title')}
        size={440}
        zIndex={400}
      >
        <form onSubmit={submit}>
          <Stack>
            <Text c="red">{t('settings.delete.warning')}</Text>
            <FailureAlert error={remove.error} />
            <PasswordInput
              required
              data-autofocus
              autoComplete="current-password"
              label={t('settings.delete.currentPassword')}
              placeholder={t('settings.delete.currentPasswordPlaceholder')}
              value={password}
              onChange={(event) => setPassword(event.currentTarget.value)}
            />
            <TextInput
              required
              label={t('settings.delete.confirmationLabel')}
              placeholder={CONFIRMATION}
              value={word}
              onChange={(event) => setWord(event.currentTarget.value)}
            />
            <Group justify="flex-end">
              <Button onClick={dialog.close}>{t('common.actions.cancel')}</Button>
              <Button
                type="submit"
                variant="filled"
                color="red"
                disabled={!isConfirmed}
                loading={remove.isPending}
              >
                {t('settings.delete.confirmButton')}
              </Button>
            </Group>
          </Stack>
        </form>
      </Modal>
    </Alert>
  );
}
