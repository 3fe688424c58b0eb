import { Alert, Badge, Button, Code, Text } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { disableMfa, type MfaOffer, setupMfa } from '../../../api/credentials';
import { useAuth } from '../../../frame/AuthProvider';
import { useTexts } from '../../../frame/i18n';
import { SubmitForm } from '../../../shared/SubmitForm';
import { useActions } from '../../../shared/useActions';
import { CurrentPassword } from './CurrentPassword';
import { MfaSetup } from './MfaSetup';
import { SectionCard } from './SectionCard';

export function MfaSection() {
  const t = useTexts();
  const { suggestions, refresh } = useAuth();
  const [offer, setOffer] = useState<MfaOffer | null>(null);
  /** Only sent once; empty if that response got lost. */
  const [backupCodes, setBackupCodes] = useState<string[] | null>(null);
  const isOn = suggestions?.mfa_enabled === true;

  function enable(codes: string[]) {
    setOffer(null);
    setBackupCodes(codes);
    void refresh();
  }

  async function disable({ current }: Record<'current', string>) {
    // Also after a failure: if only the response got lost, it is off.
    await disableMfa(current).finally(refresh);
    return undefined;
  }

  return (
    <SectionCard
      title={t('security.mfaTitle')}
      badge={
        <Badge color={isOn ? 'green' : 'gray'}>
          {t(isOn ? 'security.mfaEnabledBadge' : 'security.mfaDisabledBadge')}
        </Badge>
      }
    >
      {backupCodes?.length === 0 && isOn && <Alert color="orange">{t('security.mfaCodesLost')}</Alert>}
      {backupCodes?.length ? (
        <BackupCodes codes={backupCodes} onSaved={() => setBackupCodes(null)} />
      ) : offer ? (
        <MfaSetup offer={offer} onConfirmed={enable} />
      ) : isOn ? (
        <SubmitForm
          submitLabel={t('security.mfaDisable')}
          submitProps={{ variant: 'light', color: 'red' }}
          onSubmit={disable}
        >
          <CurrentPassword description={t('security.mfaDisableHelp')} />
        </SubmitForm>
      ) : (
        <MfaOffering onOffered={setOffer} />
      )}
    </SectionCard>
  );
}

function MfaOffering({ onOffered }: { onOffered(offer: MfaOffer): void }) {
  const t = useTexts();
  const { busy, failure, run } = useActions();
  return (
    <>
      <FailureAlert error={failure} />
      <Text size="sm" c="dimmed">
        {t('security.mfaHelp')}
      </Text>
      <Button
        style={{ alignSelf: 'flex-start' }}
        loading={busy !== null}
        onClick={() => run('setup', async () => onOffered(await setupMfa()))}
      >
        {t('security.mfaEnable')}
      </Button>
    </>
  );
}

function BackupCodes({ codes, onSaved }: { codes: string[]; onSaved(): void }) {
  const t = useTexts();
  return (
    <>
      <Alert color="orange">{t('security.mfaBackupWarning')}</Alert>
      <Code block>{codes.join('\n')}</Code>
      <Button variant="filled" onClick={onSaved}>
        {t('security.mfaCodesSaved')}
      </Button>
    </>
  );
}
