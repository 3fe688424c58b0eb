import { Alert, Button, Group, Loader, Text } from '@mantine/core';
import { useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { failureText } from '../../common/failures/failureText';
import { ME_KEY } from '../api/account';
import classes from './AppLayout.module.css';

/** Shows why the menu is still empty. */
export function GateStatus({ loading, error }: { loading: boolean; error: unknown }) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  if (loading) {
    return (
      <Group justify="center" gap="xs" className={classes.loading}>
        <Loader size="xs" />
        <Text c="dimmed" size="sm">
          {t('shell.loading')}
        </Text>
      </Group>
    );
  }
  if (!error) return null;
  return (
    <Alert color="red" title={t('common.error')}>
      <Group justify="space-between">
        {failureText(error)}
        <Button size="xs" onClick={() => queryClient.resetQueries({ queryKey: ME_KEY })}>
          {t('common.retry')}
        </Button>
      </Group>
    </Alert>
  );
}
