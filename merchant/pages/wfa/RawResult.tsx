import { Code } from '@mantine/core';

/** The unprocessed response of the service, for technical users. */
export const RawResult = ({ value }: { value: object }) => (
  <Code
    block
    dir="ltr"
    mt="xs"
    mah={240}
    fz={13}
    // Makes the scrollable area reachable by keyboard.
    tabIndex={0}
    style={{ overflow: 'auto', whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' }}
  >
    {JSON.stringify(value, null, 2)}
  </Code>
);
