import { Alert, Center } from '@mantine/core';

/** The address was copied without its end. */
export const MissingToken = ({ children }: { children: string }) => (
  <Center component="main" mih="100dvh" p="md">
    <Alert color="red">{children}</Alert>
  </Center>
);
