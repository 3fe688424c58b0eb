import { Alert, Button, Code, Group, SimpleGrid, Stack, Text, TextInput, Title } from '@mantine/core';
import IconShieldLock from '@tabler/icons-react/icons/IconShieldLock';
import { useQuery } from '@tanstack/react-query';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import { latinDigits } from '../../../common/values/latinDigits';
import { gatewayChanges, gatewayQueries, type TwoFactorStatus } from '../../api/administration/gateway';
import { useTranslation } from '../../frame/useTranslation';

type Step =
  | { name: 'idle' }
  | { name: 'enrolling'; secret: string; picture: string | undefined }
  /** The codes are shown only once. */
  | { name: 'backup'; codes: string[] };

/** The second factor for the ERP's own login, with an authenticator app. */
export function TwoFactorSettings() {
  const { t } = useTranslation();
  const status = useQuery(gatewayQueries.twoFactor());
  const [step, setStep] = useState<Step>({ name: 'idle' });
  const showStatus = () => setStep({ name: 'idle' });

  return (
    <Stack data-keep={step.name !== 'idle' || undefined}>
      <div>
        <Group gap="xs">
          <IconShieldLock size={20} stroke={1.6} />
          <Title order={3}>{t('auth.twoFactor.title')}</Title>
        </Group>
        <Text size="xs" c="dimmed">
          {t('auth.twoFactor.description')}
        </Text>
      </div>
      {step.name === 'idle' && (
        <Loaded query={status} failedTitle={t('auth.twoFactor.statusLoadError')}>
          {(current) =>
            current.enabled ? (
              <Disable status={current} />
            ) : (
              <Enable onOffered={(secret, picture) => setStep({ name: 'enrolling', secret, picture })} />
            )
          }
        </Loaded>
      )}
      {step.name === 'enrolling' && (
        <Enrolment
          {...step}
          onCancel={showStatus}
          onDone={(codes) => (codes.length > 0 ? setStep({ name: 'backup', codes }) : showStatus())}
        />
      )}
      {step.name === 'backup' && (
        <>
          <Alert color="teal" title={t('auth.twoFactor.enabledAlertTitle')}>
            {t('auth.twoFactor.enabledAlertDescription')}
          </Alert>
          <SimpleGrid cols={2} spacing="xs">
            {step.codes.map((code) => (
              <Code key={code} ta="center">
                {code}
              </Code>
            ))}
          </SimpleGrid>
          <Button variant="filled" onClick={showStatus}>
            {t('auth.twoFactor.gotItButton')}
          </Button>
        </>
      )}
    </Stack>
  );
}

function Enable({ onOffered }: { onOffered(secret: string, picture: string | undefined): void }) {
  const { t } = useTranslation();
  const setup = useChange(gatewayChanges.setupTwoFactor, {
    onDone: ({ secret, qr_png_data_url }) => onOffered(secret, qr_png_data_url),
  });
  return (
    <Stack align="flex-start">
      <Text>
        {t('auth.twoFactor.statusLabel')}: <b>{t('auth.twoFactor.disabled')}</b>
      </Text>
      <FailureAlert error={setup.error} title={t('auth.errorTitle')} />
      <Button variant="filled" loading={setup.isPending} onClick={() => setup.press()}>
        {t('auth.twoFactor.enableButton')}
      </Button>
    </Stack>
  );
}

function Disable({ status: { backup_codes_remaining: count } }: { status: TwoFactorStatus }) {
  const { t } = useTranslation();
  const [code, setCode] = useState('');
  const disable = useChange(gatewayChanges.disableTwoFactor);
  const isWhole = code.trim().length >= 6;

  function submit(event: FormEvent) {
    event.preventDefault();
    if (isWhole) disable.press(latinDigits(code.trim()));
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <Text>
          {t('auth.twoFactor.statusLabel')}: <b>{t('auth.twoFactor.enabled')}</b>
          {count > 0 && ` · ${t('auth.twoFactor.backupCodesRemaining', { count })}`}
        </Text>
        <FailureAlert error={disable.error} title={t('auth.errorTitle')} />
        <TextInput
          label={t('auth.twoFactor.disableInputLabel')}
          autoComplete="one-time-code"
          value={code}
          onChange={(event) => setCode(event.currentTarget.value)}
        />
        <Button
          type="submit"
          variant="filled"
          color="red"
          disabled={!isWhole}
          // Loading until the status above is refetched as well.
          loading={disable.shown !== undefined}
        >
          {t('auth.twoFactor.disableButton')}
        </Button>
      </Stack>
    </form>
  );
}

interface EnrolmentProps {
  secret: string;
  picture: string | undefined;
  onCancel(): void;
  onDone(backupCodes: string[]): void;
}

function Enrolment({ secret, picture, onCancel, onDone }: EnrolmentProps) {
  const { t } = useTranslation();
  const [code, setCode] = useState('');
  const confirm = useChange(gatewayChanges.confirmTwoFactor, {
    onDone: ({ backup_codes }) => onDone(backup_codes),
  });
  const isWhole = code.trim().length === 6;

  function submit(event: FormEvent) {
    event.preventDefault();
    if (isWhole) confirm.press(code.trim());
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <Text>{t('auth.twoFactor.enrollingDescription')}</Text>
        {picture && (
          <img
            src={picture}
            alt={t('auth.twoFactor.qrAlt')}
            width={200}
            height={200}
            // Authenticator apps can only scan dark squares on a white background.
            style={{
              boxSizing: 'content-box',
              padding: 10,
              background: '#fff',
              margin: 'auto',
              maxWidth: '100%',
            }}
          />
        )}
        <Text style={{ overflowWrap: 'anywhere' }}>
          {t('auth.twoFactor.secretLabel')}: <Code>{secret}</Code>
        </Text>
        <TextInput
          autoFocus
          label={t('auth.twoFactor.confirmCodeLabel')}
          autoComplete="one-time-code"
          inputMode="numeric"
          styles={{ input: { height: 52, fontSize: 22, letterSpacing: '0.2em', textAlign: 'center' } }}
          value={code}
          onChange={(event) => setCode(event.currentTarget.value)}
        />
        <FailureAlert error={confirm.error} title={t('auth.errorTitle')} />
        <Group justify="flex-end">
          <Button variant="subtle" onClick={onCancel}>
            {t('common.actions.cancel')}
          </Button>
          <Button type="submit" variant="filled" disabled={!isWhole} loading={confirm.isPending}>
            {t('auth.twoFactor.confirmButton')}
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
