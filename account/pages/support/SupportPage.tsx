import { Alert, Anchor, Group, Paper, Stack, Text, Title } from '@mantine/core';
import { useState } from 'react';
import { Link, useSearchParams } from 'react-router';
import { getSupportConfig } from '../../api/support';
import { useAuth } from '../../frame/AuthProvider';
import { useLanguage, useTexts } from '../../frame/i18n';
import { LoadState } from '../../shared/LoadState';
import { moduleIcon } from '../../shared/products/moduleIcons';
import { useLoaded } from '../../shared/useLoaded';
import { ContactForm } from './ContactForm';
import { SupportChannels } from './SupportChannels';
import { supportContext } from './supportContext';

const HeadsetIcon = moduleIcon('headset');

export default function SupportPage() {
  const t = useTexts();
  const [language] = useLanguage();
  const { status } = useAuth();
  const config = useLoaded(getSupportConfig);
  const context = supportContext(useSearchParams()[0]);
  const [sent, setSent] = useState(false);
  const signedIn = status === 'authenticated';

  return (
    <Paper w="100%" maw={480} p="lg">
      <Stack>
        <div>
          <Group gap="xs" wrap="nowrap">
            <HeadsetIcon size={24} stroke={1.6} color="var(--mantine-color-teal-light-color)" />
            <Title order={1}>{config.data?.[`label_${language}`] || t('common.support')}</Title>
          </Group>
          <Text c="dimmed" mt={4}>
            {t('support.pageSubtitle')}
          </Text>
        </div>
        <LoadState of={config} />
        {config.data && <SupportChannels config={config.data} language={language} />}
        {context && (
          <Text size="xs" c="dimmed" style={{ overflowWrap: 'anywhere' }}>
            {t('support.contextHint')}: {context}
          </Text>
        )}
        {sent ? (
          <Alert color="green">{t('support.success')}</Alert>
        ) : (
          <ContactForm context={context} onSent={() => setSent(true)} />
        )}
        <Anchor component={Link} to={signedIn ? '/' : '/login'} size="sm" fw={500} ta="center">
          {t(signedIn ? 'support.backToAccount' : 'common.logIn')}
        </Anchor>
      </Stack>
    </Paper>
  );
}
