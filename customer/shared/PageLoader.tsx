/*
 * Shows a centred spinner, set off from the top, while content loads.
 */
import { Center, Loader } from '@mantine/core';

export const PageLoader = () => (
  <Center pt={68}>
    <Loader />
  </Center>
);
