import { Button, Center, Loader, Stack, Text, VisuallyHidden } from '@mantine/core';
import { useState } from 'react';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import { Launcher } from './Launcher';

export default function AccountHomePage() {
  const t = useTexts();
  const { suggestions } = useAuth();
  return (
    <>
      <VisuallyHidden component="h1">{t('menu.home')}</VisuallyHidden>
      {suggestions ? <Launcher record={suggestions} /> : <WaitingForProducts />}
    </>
  );
}

function WaitingForProducts() {
  const t = useTexts();
  const { refresh } = useAuth();
  const [busy, setBusy] = useState(false);
  return (
    <Center mih="60vh">
      <Stack align="center">
        <Loader type="dots" />
        <Text c="dimmed">{t('accountHome.loadingProducts')}</Text>
        <Button
          loading={busy}
          onClick={async () => {
            setBusy(true);
            await refresh();
            setBusy(false);
          }}
        >
          {t('accountHome.retry')}
        </Button>
      </Stack>
    </Center>
  );
}
