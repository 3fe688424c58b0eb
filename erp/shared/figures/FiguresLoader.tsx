import { Center, Loader } from '@mantine/core';

/** Takes about the room of what comes, so that little jumps. */
export const FiguresLoader = () => (
  <Center h={220} role="status">
    <Loader size="sm" />
  </Center>
);
