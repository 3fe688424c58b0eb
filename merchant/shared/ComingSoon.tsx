import { Badge, Stack, Title } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { TextKey } from '../frame/textKey';

/** Stands at the address of a page that is not built yet. */
export function ComingSoon({ titleKey }: { titleKey: TextKey }) {
  const { t } = useTranslation();
  return (
    <Stack align="center" justify="center" mih="60vh" data-testid="coming-soon">
      <Title order={1}>{t(titleKey)}</Title>
      <Badge>{t('nav.comingSoon')}</Badge>
    </Stack>
  );
}
