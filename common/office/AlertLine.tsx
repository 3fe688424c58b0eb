import { Alert, type MantineColor } from '@mantine/core';
import IconInfoCircle from '@tabler/icons-react/icons/IconInfoCircle';
import type { AriaRole, ReactNode } from 'react';
import { NoticeLine } from '../notices/NoticeLine';
import { useScreenUpTo } from './useScreenUpTo';

const LINE = { display: 'flex', flexFlow: 'row wrap', gap: '0 16px', alignItems: 'baseline' } as const;
const STYLES = { root: { padding: '8px 16px' }, body: LINE, message: LINE };

interface AlertLineProps {
  color: MantineColor;
  icon?: ReactNode;
  title?: ReactNode;
  role?: AriaRole;
  /** Inline text. */
  children: ReactNode;
}

/** A notice that takes one line, so that the content below stays visible. On phones a tap shows the rest. */
export function AlertLine({ color, icon, title, role, children }: AlertLineProps) {
  const isPhone = useScreenUpTo('phone');
  if (!isPhone || !title)
    return (
      <Alert color={color} icon={icon} title={title} role={role} styles={STYLES}>
        {children}
      </Alert>
    );
  return (
    <div role={role}>
      <NoticeLine
        color={color}
        icon={icon ?? <IconInfoCircle size={18} stroke={1.6} />}
        title={title}
        folded={
          <>
            <b>{title}</b> {children}
          </>
        }
      >
        {children}
      </NoticeLine>
    </div>
  );
}
