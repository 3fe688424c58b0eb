import { Alert, Button, Center, Loader, Stack, Text } from '@mantine/core';
import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import { useNavigate, useSearchParams } from 'react-router';
import { sameOriginPath } from '../../../common/addresses/links';
import { failureText } from '../../../common/failures/failureText';
import { useRedemption } from '../../../common/session/HandoffRoutes';
import { consumeSsoCode, type Tokens } from '../../api/administration/gateway';
import { takeReturnPath, useSession } from '../../frame/session';

/** Exchanges the one-time code of a redirect from the account service for a session. */
export default function SsoConsumePage() {
  const navigate = useNavigate();
  const [query] = useSearchParams();
  const code = query.get('code');
  const failure = useRedemption(code, consumeSsoCode, (tokens: Tokens) => {
    useSession.getState().start(tokens);
    navigate(sameOriginPath(takeReturnPath()), { replace: true });
  });
  return (
    <Center component="main" mih="100dvh" p="md">
      {code && failure === null ? (
        <Stack align="center" role="status">
          <Loader />
          <Text c="dimmed">Signing you in…</Text>
        </Stack>
      ) : (
        <Stack>
          <Alert
            color="red"
            icon={<IconAlertCircle />}
            title={
              <Text component="h1" inherit>
                Sign-in link expired
              </Text>
            }
          >
            {code ? failureText(failure) : 'Missing handoff code.'}
          </Alert>
          <Button variant="light" onClick={() => navigate('/auth')}>
            Back to login
          </Button>
        </Stack>
      )}
    </Center>
  );
}
