import { Alert, Anchor, Button, FileInput, PasswordInput, Stack, Text, TextInput } from '@mantine/core';
import IconFileCheck from '@tabler/icons-react/icons/IconFileCheck';
import { type FormEvent, useState } from 'react';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { tenantChanges } from '../../../api/administration/tenant';
import { useTranslation } from '../../../frame/useTranslation';
import { RecoveryCard } from '../shared/RecoveryCard';
import { SignInButton } from '../shared/SignInButton';
import { classifyRecoveryError } from './classifyRecoveryError';

/** Reactivates a paused business with the owner's recovery file. Also works on a new device. */
export default function ReactivatePage() {
  const { t } = useTranslation();
  const [file, setFile] = useState<File | null>(null);
  const [password, setPassword] = useState('');
  const [tenant, setTenant] = useState('');
  const [isTried, setIsTried] = useState(false);
  const [isBack, setIsBack] = useState(false);
  const unpause = useChange(tenantChanges.unpauseTenant, {
    onDone: () => setIsBack(true),
    onFailure: () => setIsBack(false),
  });
  const isNumber = /^\d*$/.test(tenant);
  const failure = unpause.error === null ? null : classifyRecoveryError(unpause.error);

  function submit(event: FormEvent) {
    event.preventDefault();
    setIsTried(true);
    if (!file || !password || !isNumber) return;
    unpause.press({ file, file_password: password, ...(tenant && { tenant_id: String(Number(tenant)) }) });
  }

  return (
    <RecoveryCard title={t('auth.reactivate.title')} description={t('auth.reactivate.description')}>
      {isBack && (
        <Alert color="green" role="status">
          {t('auth.reactivate.success')}
          <SignInButton />
        </Alert>
      )}
      {failure && (
        <FailureAlert
          title={t(`auth.reactivate.errors.${failure}.title`)}
          error={t(`auth.reactivate.errors.${failure}.description`)}
        />
      )}
      <form onSubmit={submit} noValidate>
        <Stack>
          <FileInput
            required
            clearable
            accept=".pause,application/octet-stream"
            label={t('auth.reactivate.fileLabel')}
            placeholder="brimvale.pause"
            leftSection={file && <IconFileCheck size={18} stroke={1.6} />}
            value={file}
            error={isTried && !file && t('auth.reactivate.fileRequired')}
            onChange={setFile}
          />
          <PasswordInput
            required
            autoComplete="off"
            label={t('auth.reactivate.passwordLabel')}
            placeholder={t('auth.reactivate.passwordPlaceholder')}
            value={password}
            error={isTried && !password && t('auth.reactivate.passwordRequired')}
            onChange={(event) => setPassword(event.currentTarget.value)}
          />
          <TextInput
            dir="ltr"
            inputMode="numeric"
            label={t('auth.reactivate.tenantIdLabel')}
            placeholder={t('auth.reactivate.tenantIdPlaceholder')}
            description={t('auth.reactivate.tenantIdDescription')}
            inputWrapperOrder={['label', 'input', 'description', 'error']}
            value={tenant}
            error={isTried && !isNumber && t('auth.reactivate.tenantIdNumeric')}
            onChange={(event) => setTenant(event.currentTarget.value.trim())}
          />
          <Button type="submit" variant="filled" fullWidth loading={unpause.isPending}>
            {t('auth.reactivate.submit')}
          </Button>
          <Text size="sm" ta="center">
            {t('auth.reactivate.knowPassword')}{' '}
            <Anchor component={Link} to="/auth">
              {t('auth.reactivate.loginLink')}
            </Anchor>
          </Text>
        </Stack>
      </form>
    </RecoveryCard>
  );
}
