import { Alert, Center, Text } from '@mantine/core';

/** Shown if the URL has no token, for example because it wasn't copied completely. */
export const MissingToken = ({ children }: { children: string }) => (
  <Center component="main" mih="100dvh" p="md">
    <Alert color="red">
      <Text component="h1" inherit fw={400}>
        {children}
      </Text>
    </Alert>
  </Center>
);
