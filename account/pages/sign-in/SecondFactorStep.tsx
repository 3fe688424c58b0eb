import { Anchor, Button, Center, Stack, Text, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { localStore } from '../../../common/device/storage';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { CODE_LENGTH, OneTimeCodeInput } from '../../../common/session/OneTimeCodeInput';
import { POST_LOGIN_KEY } from '../../../common/session/sharedKeys';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import { useActions } from '../../shared/useActions';

const BACKUP_CODE_LENGTH = 10;

interface SecondFactorStepProps {
  preToken: string;
  onBack(): void;
}

export function SecondFactorStep({ preToken, onBack }: SecondFactorStepProps) {
  const t = useTexts();
  const { completeMfaLogin } = useAuth();
  const [withBackup, setWithBackup] = useState(false);
  const [code, setCode] = useState('');
  const { busy, failure, run } = useActions();
  const help = t(withBackup ? 'login.mfaBackupHelp' : 'login.mfaHelp');

  async function submit(event: FormEvent) {
    event.preventDefault();
    const verified = await run('verify', async () => {
      await completeMfaLogin(preToken, code);
      localStore.set(POST_LOGIN_KEY, '1');
    });
    if (!verified) setCode('');
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <FailureAlert error={failure} />
        <Text>{help}</Text>
        {withBackup ? (
          <TextInput
            aria-label={t('login.mfaBackupPlaceholder')}
            placeholder={t('login.mfaBackupPlaceholder')}
            autoComplete="off"
            autoFocus
            value={code}
            onChange={(event) =>
              setCode(event.currentTarget.value.trim().toLowerCase().slice(0, BACKUP_CODE_LENGTH))
            }
          />
        ) : (
          <Center>
            <OneTimeCodeInput value={code} onChange={setCode} label={help} autoFocus />
          </Center>
        )}
        <Button
          type="submit"
          variant="filled"
          fullWidth
          loading={busy !== null}
          disabled={code.length !== (withBackup ? BACKUP_CODE_LENGTH : CODE_LENGTH)}
        >
          {t('login.mfaVerify')}
        </Button>
        <Anchor
          component="button"
          size="sm"
          fw={500}
          type="button"
          onClick={() => {
            setWithBackup(!withBackup);
            setCode('');
          }}
        >
          {t(withBackup ? 'login.mfaUseTotp' : 'login.mfaUseBackup')}
        </Anchor>
        <Anchor component="button" size="sm" fw={500} type="button" onClick={onBack}>
          {t('login.mfaBack')}
        </Anchor>
      </Stack>
    </form>
  );
}
