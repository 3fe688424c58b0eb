import { Code } from '@mantine/core';

/** An answer as the service gave it, for those who know its words. */
export const RawResult = ({ value }: { value: object }) => (
  <Code
    block
    dir="ltr"
    mt="xs"
    mah={240}
    fz={13}
    // What scrolls has to be within reach of the keyboard.
    tabIndex={0}
    style={{ overflow: 'auto', whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' }}
  >
    {JSON.stringify(value, null, 2)}
  </Code>
);
