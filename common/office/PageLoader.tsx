import { Center, Loader } from '@mantine/core';

/** Shown while a page's files are loading. */
export function PageLoader() {
  return (
    <Center mih="60vh">
      <Loader size="sm" />
    </Center>
  );
}
