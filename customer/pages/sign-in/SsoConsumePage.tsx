import { Alert, Button, Center, Loader, Paper, Stack, Text, Title } from '@mantine/core';
import { useNavigate, useSearchParams } from 'react-router';
import { failureText } from '../../../common/failures/failureText';
import { useRedemption } from '../../../common/session/HandoffRoutes';
import { consumeSsoCode } from '../../api/signIn';
import { ApiError } from '../../frame/client';
import { useAuthStore } from '../../frame/session';

/** Signs in with a one-time code from another product or the phone app's start page. */
export default function SsoConsumePage() {
  const navigate = useNavigate();
  const code = useSearchParams()[0].get('code');
  const failure = useRedemption(code, consumeSsoCode, ({ access_token, refresh_token }) => {
    useAuthStore.getState().start({ access: access_token, refresh: refresh_token });
    void navigate('/', { replace: true });
  });
  const error = code ? failure !== null && reason(failure) : 'Sign-in code not found.';

  return (
    <Center component="main" mih="100dvh" p="md">
      <Paper w={360} p="lg">
        <Stack align="center">
          <Title order={1}>Brimvale</Title>
          {error ? (
            <>
              <Alert color="red" w="100%">
                {error}
              </Alert>
              <Button variant="filled" fullWidth onClick={() => navigate('/login')}>
                Back to login
              </Button>
            </>
          ) : (
            <>
              <Loader size="sm" />
              <Text size="sm" c="dimmed">
                Signing you in…
              </Text>
            </>
          )}
        </Stack>
      </Paper>
    </Center>
  );
}

const reason = (error: unknown) =>
  error instanceof ApiError && error.status < 500 && !error.isExplained
    ? 'This sign-in link has expired.'
    : failureText(error);
