import { Button, Center, Stack, Text, Title } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';

export function NotFoundPage() {
  const { t } = useTranslation();
  return (
    <Center component="main" mih="60vh" p="md">
      <Stack align="center" maw={420}>
        <Title order={1}>{t('common.pageNotFound')}</Title>
        <Button component={Link} to="/" size="xs" variant="light" color="teal">
          {t('common.goToDashboard')}
        </Button>
        <Text c="dimmed" ta="center">
          {t('shell.forbiddenHint')}
        </Text>
      </Stack>
    </Center>
  );
}
