import { Button, Group, Loader, Modal, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { PageCard } from '../../../../common/office/PageCard';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { FacebookChannelCard } from './FacebookChannelCard';
import type { FacebookSignIn } from './useFacebookSignIn';
import { WhatsAppChannelCard } from './WhatsAppChannelCard';

interface ChannelConnectModalProps {
  opened: boolean;
  onClose: () => void;
  signIn: FacebookSignIn;
}

export function ChannelConnectModal({ opened, onClose, signIn }: ChannelConnectModalProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  return (
    <Modal
      opened={opened}
      onClose={onClose}
      size={720}
      fullScreen={isPhone}
      title={t('inbox.channelConnect')}
    >
      <Stack>
        <Text c="dimmed">{t('inbox.channelConnectHint')}</Text>
        {signIn.isExchanging && (
          <Group gap="xs" role="status">
            <Loader size="sm" />
            {t('inbox.chOauthWorking')}
          </Group>
        )}
        <FailureAlert error={signIn.error} />
        {signIn.pages.length > 0 && (
          <PageCard title={t('inbox.chPickPage')}>
            <Group gap="xs">
              {signIn.pages.map(({ id, name }) => (
                <Button key={id} loading={signIn.picked === id} onClick={() => signIn.pick(id)}>
                  <bdi>{name || id}</bdi>
                </Button>
              ))}
            </Group>
          </PageCard>
        )}
        <FacebookChannelCard />
        <WhatsAppChannelCard />
      </Stack>
    </Modal>
  );
}
