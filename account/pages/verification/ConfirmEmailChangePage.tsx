import { Alert, Anchor, Text } from '@mantine/core';
import { useState } from 'react';
import { Link, useSearchParams } from 'react-router';
import { failureText } from '../../../common/failures/failureText';
import { useRedemption } from '../../../common/session/HandoffRoutes';
import { confirmEmailChange } from '../../api/credentials';
import { useAuth } from '../../frame/AuthProvider';
import { useTexts } from '../../frame/i18n';
import { AuthCard } from '../../shared/layout/AuthCard';

export default function ConfirmEmailChangePage() {
  const t = useTexts();
  const token = useSearchParams()[0].get('token') || null;
  return (
    <AuthCard title={t('security.confirmEmailChangeTitle')}>
      {token ? (
        <Confirmation key={token} token={token} />
      ) : (
        <Alert color="red">{t('security.confirmEmailChangeMissingToken')}</Alert>
      )}
      <Anchor component={Link} to="/" size="sm" fw={500}>
        {t('security.confirmEmailChangeBackToAccount')}
      </Anchor>
    </AuthCard>
  );
}

function Confirmation({ token }: { token: string }) {
  const t = useTexts();
  const { refresh } = useAuth();
  const [changed, setChanged] = useState<{ email?: string } | null>(null);
  const failure = useRedemption(token, confirmEmailChange, ({ answer }) => {
    setChanged(answer);
    void refresh();
  });

  if (failure !== null) return <Alert color="red">{failureText(failure)}</Alert>;
  if (!changed) return <Text c="dimmed">{t('security.confirmEmailChangeVerifying')}</Text>;
  const { email } = changed;
  return (
    <Alert color="green">
      {email ? t('security.confirmEmailChangeSuccess', { email }) : t('security.confirmEmailChangeDone')}
    </Alert>
  );
}
