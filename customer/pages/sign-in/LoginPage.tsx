import { Alert, Center, Paper, SegmentedControl, Stack, Text, Title } from '@mantine/core';
import { useEffect, useState } from 'react';
import { flushSync } from 'react-dom';
import { createPath, type Location, Navigate, useLocation } from 'react-router';
import { sameOriginPath } from '../../../common/addresses/links';
import { isRefusal } from '../../../common/calls/sendOnce';
import { localStore } from '../../../common/device/storage';
import { isLoginExpired } from '../../../common/session/logins';
import { LAST_ROUTE_KEYS } from '../../../common/session/sharedKeys';
import { useCodeSentTo } from '../../../common/session/useCodeSentTo';
import { latinDigits } from '../../../common/values/latinDigits';
import { type CustomerAuthResponse, passwordLogin, requestOtp, verifyOtp } from '../../api/signIn';
import { useAuthStore } from '../../frame/session';
import { BrandMark } from '../../shared/BrandMark';
import { ThemeToggle } from '../../shared/ThemeToggle';
import { useSend } from '../../shared/useSend';
import { CodeForm } from './CodeForm';
import classes from './LoginPage.module.css';
import { PasswordForm } from './PasswordForm';
import { PhoneForm } from './PhoneForm';
import { SetupForm } from './SetupForm';

type Mode = 'login' | 'signup';
type Step = 'entry' | 'reset-phone' | 'otp' | 'setup';

/** Sign-in with a password or a code sent to the phone. A code also creates new accounts. */
export default function LoginPage() {
  const [codeSentTo, noteCode] = useCodeSentTo();
  const [mode, setMode] = useState<Mode>('login');
  const [step, setStep] = useState<Step>(codeSentTo ? 'otp' : 'entry');
  const [login, setLogin] = useState({ identifier: '', password: '' });
  // May be a phone number in Bengali digits.
  const identifier = latinDigits(login.identifier);
  const [phone, setPhone] = useState(codeSentTo);
  const [code, setCode] = useState('');
  const [resent, setResent] = useState(false);
  // True if the login has expired, not after signing out.
  const [hasEnded] = useState(() => isLoginExpired('customer'));
  const signedIn = useAuthStore((state) => state.token !== null);
  const { state } = useLocation() as Location<{ from?: Location } | null>;
  useEffect(() => {
    document.title = 'Log in — Brimvale';
  }, []);

  function enter(answer: CustomerAuthResponse) {
    // Rendered before the login starts, which would otherwise redirect at once.
    if (!answer.customer.email) flushSync(() => setStep('setup'));
    useAuthStore
      .getState()
      .start({ access: answer.access_token, refresh: answer.refresh_token }, answer.customer.phone);
  }
  const withPassword = useSend({
    mutationFn: () => passwordLogin(identifier, login.password),
    onSuccess: enter,
  });
  const withCode = useSend({
    mutationFn: () =>
      verifyOtp(phone, code).catch((error: unknown) => {
        // Clears a wrong code, but keeps it after a network error, when it may still be valid.
        if (isRefusal(error)) setCode('');
        throw error;
      }),
    onSuccess: enter,
  });
  const codeRequest = useSend({ mutationFn: () => requestOtp(phone) });
  const sendCode = () =>
    codeRequest.mutate(undefined, {
      onSuccess(answer) {
        withCode.reset();
        setPhone(answer.phone);
        setCode('');
        setResent(step === 'otp');
        setStep('otp');
        noteCode(answer.phone);
      },
    });

  /** Ignores pending responses of the previous step. */
  function goTo(next: Step) {
    codeRequest.reset();
    withCode.reset();
    setStep(next);
  }

  // The last page is only stored for the consumer whose login has expired.
  const next = state?.from
    ? createPath(state.from)
    : sameOriginPath(localStore.get(LAST_ROUTE_KEYS.customer));
  if (signedIn && step !== 'setup') return <Navigate to={next} replace />;

  const phoneForm = { phone, onChange: setPhone, request: codeRequest, onSend: sendCode };
  return (
    <Center component="main" mih="100dvh" p="md">
      <div className={classes.theme}>
        <ThemeToggle />
      </div>
      <Paper w={380} p="lg">
        <Stack align="center" gap={4} mb="lg">
          <BrandMark size={48} />
          <Title order={1} mt="xs">
            Brimvale
          </Title>
          <Text size="sm" c="dimmed" ta="center">
            Track your orders and contact merchants
          </Text>
        </Stack>

        {step === 'entry' && hasEnded && (
          <Alert color="yellow" role="status" mb="md">
            Your login has ended. Log in again to go on where you were.
          </Alert>
        )}
        {step === 'entry' && (
          <SegmentedControl
            fullWidth
            mb="md"
            value={mode}
            onChange={(chosen) => {
              setMode(chosen);
              goTo('entry');
            }}
            data={[
              { value: 'login', label: 'Log in' },
              { value: 'signup', label: 'New account' },
            ]}
          />
        )}
        {step === 'entry' && mode === 'login' && (
          <PasswordForm
            {...login}
            onChange={setLogin}
            signIn={withPassword}
            onForgotten={() => {
              setPhone(identifier.includes('@') ? '' : identifier);
              goTo('reset-phone');
            }}
          />
        )}
        {step === 'entry' && mode === 'signup' && (
          <PhoneForm {...phoneForm} prompt="Enter your mobile number to create a new account" />
        )}
        {step === 'reset-phone' && (
          <PhoneForm
            {...phoneForm}
            prompt="Enter your mobile number to reset your password — you can log in with OTP"
            onBack={() => {
              setMode('login');
              goTo('entry');
            }}
          />
        )}
        {step === 'otp' && (
          <CodeForm
            phone={phone}
            code={code}
            onChange={setCode}
            verification={withCode}
            request={codeRequest}
            resent={resent}
            onResend={sendCode}
            onChangeNumber={() => {
              setPhone('');
              noteCode();
              goTo(mode === 'signup' ? 'entry' : 'reset-phone');
            }}
          />
        )}
        {step === 'setup' && <SetupForm onDone={() => setStep('entry')} />}
      </Paper>
    </Center>
  );
}
