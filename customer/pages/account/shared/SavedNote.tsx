import { Alert, type AlertProps } from '@mantine/core';

/** Scrolls to the note, which may be hidden behind the phone's on-screen keyboard. */
const reveal = (note: HTMLElement | null) => note?.scrollIntoView({ block: 'nearest' });

export const SavedNote = (props: AlertProps) => (
  <Alert {...props} color="teal" role="status" ref={reveal} style={{ scrollMarginBlock: 84 }} />
);
