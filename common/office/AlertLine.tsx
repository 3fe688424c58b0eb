import { Alert, type AlertProps } from '@mantine/core';

const LINE = { display: 'flex', flexFlow: 'row wrap', gap: '0 16px', alignItems: 'baseline' } as const;
const STYLES = { root: { padding: '8px 16px' }, body: LINE, message: LINE };

/** A notice that takes one line as long as there is room, so that the work below stays in sight. */
export const AlertLine = (props: AlertProps) => <Alert {...props} styles={STYLES} />;
