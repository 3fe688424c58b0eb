import { Center, Loader } from '@mantine/core';

/** Shows while a page's files are on their way. */
export function PageLoader() {
  return (
    <Center mih="60vh">
      <Loader size="sm" />
    </Center>
  );
}
