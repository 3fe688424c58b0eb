import { Alert, Button, Center, Stack, Title } from '@mantine/core';

/** Replaces every page if the session can't be checked. */
export function ServiceUnreachable() {
  return (
    <Center component="main" mih="100dvh" p="md">
      <Stack maw={420} align="start">
        <Title order={1}>Brimvale Account</Title>
        <Alert color="red" title="Unable to reach the account service">
          We could not confirm your sign-in state. This usually means the backend is not running or returned
          an unexpected response. Please reload to try again.
        </Alert>
        <Button variant="filled" onClick={() => window.location.reload()}>
          Reload page
        </Button>
      </Stack>
    </Center>
  );
}
