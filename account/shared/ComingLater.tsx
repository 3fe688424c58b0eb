import { Badge, Center, Stack, Title } from '@mantine/core';
import { useTexts } from '../frame/i18n';

/** Stands at the address of a page that is not built yet. */
export function ComingLater({ title }: { title: string }) {
  const t = useTexts();
  return (
    <Center mih="60vh" data-testid="coming-soon">
      <Stack align="center">
        <Title order={1}>{title}</Title>
        <Badge color="gray">{t('accountHome.comingSoon')}</Badge>
      </Stack>
    </Center>
  );
}
