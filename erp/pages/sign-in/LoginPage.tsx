import { ActionIcon, Alert, Button, Card, Tabs, Text, Title } from '@mantine/core';
import IconMoon from '@tabler/icons-react/icons/IconMoon';
import IconPlayerPause from '@tabler/icons-react/icons/IconPlayerPause';
import IconSun from '@tabler/icons-react/icons/IconSun';
import { useEffect, useState } from 'react';
import { Link, useLocation } from 'react-router';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { ApiError } from '../../../common/office/calls/ApiError';
import { asksToVerifyEmail } from '../../../common/session/accountFetch';
import { replaceSignInPage, toShellHandoffUrl } from '../../../common/session/handoff';
import { isLoginExpired } from '../../../common/session/logins';
import {
  accountLogin,
  getLinkSuggestions,
  switchToErp,
  verifyAccountCode,
} from '../../api/administration/account';
import {
  forgotPassword,
  loginWithPassword,
  resetPassword,
  type SecondFactorNeeded,
  type Tokens,
  verifyTwoFactor,
} from '../../api/administration/gateway';
import { ACCOUNT_BASE } from '../../frame/addresses';
import { isTenantPausedError } from '../../frame/pause';
import { rememberReturnPath, useSession } from '../../frame/session';
import { useTheme } from '../../frame/useTheme';
import { useTranslation } from '../../frame/useTranslation';
import { SupportLauncher } from '../../shared/support/SupportLauncher';
import { CodeForm } from './CodeForm';
import { ForgotForm } from './ForgotForm';
import { LanguageSwitcher } from './LanguageSwitcher';
import classes from './LoginPage.module.css';
import { PasswordForm } from './PasswordForm';
import { ResetForm } from './ResetForm';

/** The current step of the login. */
type Step =
  | { name: 'login' | 'forgot' }
  | { name: 'reset'; email: string }
  /** The second factor, of the platform account or of the ERP's own login. */
  | { name: 'code'; verify(code: string): Promise<void> };

/** Whether the service has rejected the password, rather than being unavailable. */
const isRefusal = (error: unknown) => error instanceof ApiError && error.status < 500 && error.status !== 429;

const isUnverified = (error: unknown) => error instanceof ApiError && asksToVerifyEmail(error.message);

/** Signs in through the platform account. Users without one have a login of the ERP's own. */
export default function LoginPage() {
  const { t } = useTranslation();
  const from = (useLocation().state as { from?: string } | null)?.from;
  const [step, setStep] = useState<Step>({ name: 'login' });
  const [busy, setBusy] = useState(false);
  const [failure, setFailure] = useState<unknown>(null);
  /** The email of the last login attempt. */
  const [email, setEmail] = useState('');
  /** Signed in to the platform account, but not to the ERP yet. */
  const [isInAccount, setInAccount] = useState(false);
  const isPaused = isTenantPausedError(failure);

  useEffect(() => {
    if (from) rememberReturnPath(from);
  }, [from]);

  function go(next: Step) {
    setFailure(null);
    setStep(next);
  }

  async function attempt(action: () => Promise<void>) {
    setFailure(null);
    setInAccount(false);
    setBusy(true);
    await action().catch(setFailure);
    setBusy(false);
  }

  function enter(email: string, response: Tokens | SecondFactorNeeded) {
    // `RedirectIfSignedIn` around this page then redirects.
    if (!('requires_2fa' in response)) return useSession.getState().start(response, email);
    const { pending_token } = response;
    go({
      name: 'code',
      verify: async (code) => enter(email, await verifyTwoFactor({ pending_token, code })),
    });
  }

  async function enterThroughAccount() {
    setInAccount(true);
    // If the password has to be changed first, the user is redirected to the account hub.
    const { must_change_password: mustChange } = await getLinkSuggestions();
    const target = mustChange
      ? `${ACCOUNT_BASE}/settings/security`
      : toShellHandoffUrl((await switchToErp()).redirect_url, '/erp/index.html');
    replaceSignInPage(target);
    // Never resolves, so that the button stays busy until the page unloads.
    await new Promise(() => undefined);
  }

  const signIn = (email: string, password: string) =>
    attempt(async () => {
      setEmail(email);
      /** The account service's error, which says more than that of the ERP's own login. */
      let reason: unknown = null;
      const account = await accountLogin(email, password).catch((error) => {
        if (!isRefusal(error) || isUnverified(error)) reason = error;
        return null;
      });
      const preToken = account?.mfa_required && account.pre_token;
      if (preToken) {
        return go({
          name: 'code',
          async verify(code) {
            await verifyAccountCode(preToken, code);
            await enterThroughAccount().catch((error) => {
              // The code can't be used again.
              setStep({ name: 'login' });
              throw error;
            });
          },
        });
      }
      if (account) return enterThroughAccount();
      const response = await loginWithPassword({ email, password }).catch((error) => {
        // Shows the error of the account service if it was unavailable: the ERP's own login only knows its own
        // passwords, so its rejection doesn't mean that the password is wrong.
        throw reason && isRefusal(error) && !isTenantPausedError(error) ? reason : error;
      });
      enter(email, response);
    });

  const sendCode = (email: string) =>
    attempt(async () => {
      await forgotPassword(email);
      go({ name: 'reset', email });
    });

  return (
    <div className={classes.page}>
      <header className={classes.bar}>
        <img src="/erp/logo.png" alt="" width={36} height={36} />
        <Text fw={600} size="lg">
          Brimvale
        </Text>
        <span className={classes.space} />
        <AuthThemeToggle />
        <LanguageSwitcher />
      </header>
      <main className={classes.main}>
        <Card className={classes.card}>
          <Title order={1}>{t('auth.tab.login')}</Title>
          <Text c="dimmed" mb="md">
            {t('auth.tagline')}
          </Text>
          {isLoginExpired('erp') && failure === null && (
            <Alert color="yellow" role="status">
              {t('auth.loginEnded')}
            </Alert>
          )}
          {!isPaused && (
            <FailureAlert error={failure} title={t('auth.errorTitle')} onClose={() => setFailure(null)} />
          )}
          {failure !== null && isInAccount && !isPaused && (
            <Button component="a" href={`${ACCOUNT_BASE}/products/erp`} fullWidth mt="sm">
              {t('office.myApps')}
            </Button>
          )}
          {isUnverified(failure) && (
            <Button
              component="a"
              href={`${ACCOUNT_BASE}/verify-email?email=${encodeURIComponent(email)}`}
              fullWidth
              mt="sm"
            >
              {t('office.verifyEmail')}
            </Button>
          )}
          {isPaused && (
            <Alert color="orange" title={t('auth.paused.title')} icon={<IconPlayerPause stroke={1.6} />}>
              {t('auth.paused.description')}
              <Button component={Link} to="/reactivate" fullWidth mt="sm" c="orange">
                {t('auth.paused.reactivateButton')}
              </Button>
            </Alert>
          )}
          {step.name === 'login' && (
            <Tabs
              value="login"
              mt="md"
              onChange={(tab) =>
                tab === 'signup' && window.location.assign(`${ACCOUNT_BASE}/signup?product=erp`)
              }
            >
              <Tabs.List grow mb="md">
                <Tabs.Tab value="login">{t('auth.tab.login')}</Tabs.Tab>
                <Tabs.Tab value="signup">{t('auth.tab.signup')}</Tabs.Tab>
              </Tabs.List>
              <Tabs.Panel value="login">
                <PasswordForm busy={busy} onSubmit={signIn} onForgot={() => go({ name: 'forgot' })} />
              </Tabs.Panel>
            </Tabs>
          )}
          {step.name === 'forgot' && (
            <ForgotForm busy={busy} onSubmit={sendCode} onBack={() => go({ name: 'login' })} />
          )}
          {step.name === 'reset' && (
            <ResetForm
              busy={busy}
              email={step.email}
              onSubmit={(code, new_password) =>
                attempt(async () =>
                  enter(step.email, (await resetPassword({ email: step.email, code, new_password })).answer),
                )
              }
              onBack={() => go({ name: 'forgot' })}
            />
          )}
          {step.name === 'code' && (
            <CodeForm
              busy={busy}
              onSubmit={(code) => attempt(() => step.verify(code))}
              onBack={() => go({ name: 'login' })}
            />
          )}
        </Card>
      </main>
      <SupportLauncher />
    </div>
  );
}

/** Labelled with the theme that it switches to, as the user hasn't chosen one yet. */
function AuthThemeToggle() {
  const [theme, setTheme] = useTheme();
  const isDark = theme === 'dark' || theme === 'dark-transparent';
  return (
    <ActionIcon
      aria-label={isDark ? 'Light mode' : 'Dark mode'}
      onClick={() => setTheme(isDark ? 'simple' : 'dark')}
    >
      {isDark ? <IconSun size={18} stroke={1.6} /> : <IconMoon size={18} stroke={1.6} />}
    </ActionIcon>
  );
}
