import { Alert, Center, Text } from '@mantine/core';

/** The address was copied without its end. */
export const MissingToken = ({ children }: { children: string }) => (
  <Center component="main" mih="100dvh" p="md">
    <Alert color="red">
      <Text component="h1" inherit fw={400}>
        {children}
      </Text>
    </Alert>
  </Center>
);
