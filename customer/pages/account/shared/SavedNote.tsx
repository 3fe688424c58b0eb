import { Alert, type AlertProps } from '@mantine/core';

/** On a phone it would come up below the keyboard, whose key has sent the form. */
const reveal = (note: HTMLElement | null) => note?.scrollIntoView({ block: 'nearest' });

export const SavedNote = (props: AlertProps) => (
  <Alert {...props} color="teal" role="status" ref={reveal} style={{ scrollMarginBlock: 84 }} />
);
