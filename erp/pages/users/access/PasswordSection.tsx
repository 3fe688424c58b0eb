import { Button, Group, PasswordInput, Text, Title } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { userChanges } from '../../../api/administration/users';
import { useTranslation } from '../../../frame/useTranslation';

export function PasswordSection({ userId }: { userId: number }) {
  const { t } = useTranslation();
  const [password, setPassword] = useState('');
  const change = useChange(userChanges.setUserPassword, {
    onDone() {
      showSuccessToast(t('session.accessDrawer.passwordSet'));
      setPassword('');
    },
  });
  return (
    <section>
      <Title order={3} size="h4">
        {t('session.accessDrawer.setPasswordTitle')}
      </Title>
      <Text size="sm" c="dimmed" mb="xs">
        {t('session.accessDrawer.setPasswordDescription')}
      </Text>
      <form
        onSubmit={(event) => {
          event.preventDefault();
          if (password.trim()) change.press({ id: userId, password });
        }}
      >
        <Group gap="sm" align="flex-end" wrap="nowrap">
          <PasswordInput
            flex={1}
            autoComplete="new-password"
            label={t('session.accessDrawer.newPasswordLabel')}
            value={password}
            onChange={(event) => setPassword(event.currentTarget.value)}
          />
          <Button type="submit" disabled={!password.trim()} loading={change.isPending}>
            {t('session.accessDrawer.setPasswordButton')}
          </Button>
        </Group>
      </form>
      <FailureAlert error={change.error} />
    </section>
  );
}
