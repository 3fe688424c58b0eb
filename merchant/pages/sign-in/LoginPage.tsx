import {
  Alert,
  Anchor,
  Button,
  Center,
  Group,
  Paper,
  PasswordInput,
  Stack,
  Text,
  TextInput,
  Title,
} from '@mantine/core';
import { type FormEvent, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useLocation } from 'react-router';
import { failureText } from '../../../common/failures/failureText';
import { asksToVerifyEmail } from '../../../common/session/accountFetch';
import { replaceSignInPage } from '../../../common/session/handoff';
import { isLoginExpired } from '../../../common/session/logins';
import { accountLogin, accountLogout, getLinkSuggestions, switchToCrm } from '../../api/account';
import { ACCOUNT_BASE } from '../../frame/addresses';
import { rememberReturnPath } from '../../frame/session';
import classes from './LoginPage.module.css';

/**
 * The CRM has no passwords of its own: it signs in to the platform account, and continues with a session from there.
 */
export default function LoginPage() {
  const { t } = useTranslation();
  const from = (useLocation().state as { from?: string } | null)?.from;
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  /** Whether the sign-in to the platform account has succeeded. An error then comes from opening the CRM. */
  const [isInAccount, setInAccount] = useState(false);

  useEffect(() => {
    if (from && from !== '/login') rememberReturnPath(from);
  }, [from]);

  async function signIn(event: FormEvent) {
    event.preventDefault();
    setError(null);
    setInAccount(false);
    setBusy(true);
    try {
      const { mfa_required: needsCode, pre_token: preToken } = await accountLogin(
        email.trim().toLowerCase(),
        password,
      );
      // Only the account hub can ask for the second factor. The password isn't needed there again.
      if (needsCode) {
        // Signs out first, as the hub doesn't ask for a code while another user is signed in there.
        await accountLogout().catch(() => undefined);
        return replaceSignInPage(`${ACCOUNT_BASE}/login#pre_token=${preToken ?? ''}`);
      }
      setInAccount(true);
      // A password that has to be changed first is changed in the hub, too.
      const { must_change_password: mustChange } = await getLinkSuggestions();
      const target = mustChange ? `${ACCOUNT_BASE}/settings/security` : (await switchToCrm()).redirect_url;
      replaceSignInPage(target);
    } catch (failure) {
      setError(failureText(failure));
      setBusy(false);
    }
  }

  return (
    <Center component="main" mih="100dvh" p="md" className={classes.page}>
      <Paper withBorder radius="lg" p="lg" w="100%" maw={440}>
        <form onSubmit={signIn}>
          <Stack>
            <Group wrap="nowrap" gap="sm">
              <img src="/merchant/logo.png" alt="" width={44} height={44} />
              <div>
                <Title order={1}>{t('app.name')}</Title>
                <Text c="dimmed" size="sm">
                  {t('auth.subtitle')}
                </Text>
              </div>
            </Group>
            {isLoginExpired('merchant') && !error && (
              <Alert color="yellow" role="status">
                {t('auth.loginEnded')}
              </Alert>
            )}
            {error && (
              <Alert color="red" title={t('auth.error')}>
                {error}
              </Alert>
            )}
            {error && isInAccount && (
              <Button component="a" href={`${ACCOUNT_BASE}/products/crm`}>
                {t('auth.myApps')}
              </Button>
            )}
            {error && asksToVerifyEmail(error) && (
              <Button component="a" href={`${ACCOUNT_BASE}/verify-email?email=${encodeURIComponent(email)}`}>
                {t('auth.verifyEmail')}
              </Button>
            )}
            <TextInput
              label={t('auth.email')}
              type="email"
              autoComplete="username"
              value={email}
              onChange={(event) => setEmail(event.currentTarget.value)}
            />
            <PasswordInput
              label={t('auth.password')}
              autoComplete="current-password"
              value={password}
              onChange={(event) => setPassword(event.currentTarget.value)}
            />
            <Button type="submit" variant="filled" loading={busy} disabled={!email.trim() || !password}>
              {t('auth.submit')}
            </Button>
            <Text size="xs" c="dimmed">
              {t('auth.ssoNotice')}
            </Text>
            <Group justify="space-between">
              <Anchor size="sm" href={`${ACCOUNT_BASE}/forgot-password`}>
                {t('auth.forgotPassword')}
              </Anchor>
              <Anchor size="sm" href={`${ACCOUNT_BASE}/signup?product=crm`}>
                {t('auth.signUp')}
              </Anchor>
            </Group>
          </Stack>
        </form>
      </Paper>
    </Center>
  );
}
