import { ActionIcon, Button, Center, Code, Group, Stack, Text, Tooltip } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconCopy from '@tabler/icons-react/icons/IconCopy';
import { QRCodeSVG } from 'qrcode.react';
import { type FormEvent, useState } from 'react';
import { CopyButton } from '../../../../common/device/CopyButton';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { CODE_LENGTH, OneTimeCodeInput } from '../../../../common/session/OneTimeCodeInput';
import { confirmMfaSetup, type MfaOffer } from '../../../api/credentials';
import { useTexts } from '../../../frame/i18n';
import { useActions } from '../../../shared/useActions';

interface MfaSetupProps {
  offer: MfaOffer;
  /** `backupCodes` is empty if their response got lost. */
  onConfirmed(backupCodes: string[]): void;
}

/** Shows the secret for an authenticator app and confirms the set-up with a code from it. */
export function MfaSetup({ offer, onConfirmed }: MfaSetupProps) {
  const t = useTexts();
  const [code, setCode] = useState('');
  const { busy, failure, run } = useActions();

  async function submit(event: FormEvent) {
    event.preventDefault();
    const confirmed = await run('confirm', async () =>
      onConfirmed((await confirmMfaSetup(code)).answer.backup_codes ?? []),
    );
    if (!confirmed) setCode('');
  }

  return (
    <form onSubmit={submit}>
      <Stack>
        <FailureAlert error={failure} />
        <Text size="sm" c="dimmed">
          {t('security.mfaSetupHelp')}
        </Text>
        <Center>
          <QRCodeSVG value={offer.provisioning_uri} size={168} marginSize={3} aria-hidden />
        </Center>
        <Code block style={{ whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' }}>
          {offer.secret}
        </Code>
        <Group gap="xs" wrap="nowrap">
          <Text size="xs" c="dimmed" style={{ wordBreak: 'break-all' }}>
            {offer.provisioning_uri}
          </Text>
          <CopyUri uri={offer.provisioning_uri} />
        </Group>
        <Center>
          <OneTimeCodeInput value={code} onChange={setCode} label={t('login.mfaHelp')} autoFocus />
        </Center>
        <Button type="submit" variant="filled" loading={busy !== null} disabled={code.length !== CODE_LENGTH}>
          {t('security.mfaVerifySetup')}
        </Button>
      </Stack>
    </form>
  );
}

function CopyUri({ uri }: { uri: string }) {
  const t = useTexts();
  return (
    <CopyButton value={uri}>
      {({ copied, copy }) => {
        const label = t(copied ? 'security.copied' : 'security.copyUri');
        const Icon = copied ? IconCheck : IconCopy;
        return (
          <Tooltip label={label}>
            <ActionIcon aria-label={label} onClick={copy}>
              <Icon size={18} stroke={1.6} />
            </ActionIcon>
          </Tooltip>
        );
      }}
    </CopyButton>
  );
}
