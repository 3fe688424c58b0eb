import { Alert, type AlertProps } from '@mantine/core';

const BELOW_HEADER = 84;
const reveal = (alert: HTMLElement | null) => alert?.scrollIntoView({ block: 'nearest' });

/** Comes into view by itself: on a phone the button that was pressed may stand a screen further down. */
export function FailureAlert(props: AlertProps) {
  return <Alert color="red" ref={reveal} style={{ scrollMarginTop: BELOW_HEADER }} {...props} />;
}
