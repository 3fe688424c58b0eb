import { Alert, Button, Center, Paper, Stack, Text, Title } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useNavigate, useSearchParams } from 'react-router';
import { sameOriginPath } from '../../../common/addresses/links';
import { isNativePlatform } from '../../../common/device/bridge';
import { failureText } from '../../../common/failures/failureText';
import { useRedemption } from '../../../common/session/HandoffRoutes';
import { consumeSsoCode } from '../../api/account';
import { ACCOUNT_BASE } from '../../frame/addresses';
import type { AuthTokens } from '../../frame/client';
import { takeReturnPath, useAuthStore } from '../../frame/session';

/** Exchanges the one-time code of the single sign-on for a session. */
export default function SsoConsumePage() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const code = query.get('code');
  const failure = useRedemption(code, consumeSsoCode, (tokens: AuthTokens) => {
    useAuthStore.getState().start({ access: tokens.access_token, refresh: tokens.refresh_token });
    navigate(sameOriginPath(takeReturnPath()), { replace: true });
  });
  const failed = !code || failure !== null;

  return (
    <Center component="main" mih="100dvh" p="md">
      <Paper withBorder radius="lg" p="lg" w="100%" maw={420}>
        <Stack>
          <Title order={1}>{t('auth.ssoSigningInTitle')}</Title>
          {failed ? (
            <>
              <Alert color="red">{code ? failureText(failure) : t('auth.error')}</Alert>
              <Button onClick={() => navigate('/login')}>{t('auth.backToLogin')}</Button>
              {/* The login opens the user's first company, even if they only have access to another one. */}
              {!isNativePlatform() && (
                <Button component="a" href={`${ACCOUNT_BASE}/products/crm`}>
                  {t('auth.myApps')}
                </Button>
              )}
            </>
          ) : (
            <Text c="dimmed">{t('auth.ssoSigningInWorking')}</Text>
          )}
        </Stack>
      </Paper>
    </Center>
  );
}
