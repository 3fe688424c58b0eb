import { Center, Loader } from '@mantine/core';

/** About as high as the content, to minimise layout shifts. */
export const FiguresLoader = () => (
  <Center h={220} role="status">
    <Loader size="sm" />
  </Center>
);
