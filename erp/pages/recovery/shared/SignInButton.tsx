import { Button } from '@mantine/core';
import { Link } from 'react-router';
import { useTranslation } from '../../../frame/useTranslation';

/** Shown when signing in is possible again. */
export function SignInButton() {
  const { t } = useTranslation();
  return (
    <Button component={Link} to="/auth" fullWidth mt="sm">
      {t('auth.reactivate.goToLogin')}
    </Button>
  );
}
