import { Text, UnstyledButton } from '@mantine/core';
import { type ReactNode, useState } from 'react';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';

/** A long explanation: on the phone two lines of it, until somebody taps them. */
export function FoldedNote({ children }: { children: ReactNode }) {
  const isPhone = useScreenUpTo('phone');
  const [isOpen, setIsOpen] = useState(false);
  if (!isPhone) return children;
  return (
    <UnstyledButton
      component="span"
      role="button"
      tabIndex={0}
      fz="inherit"
      c="inherit"
      aria-expanded={isOpen}
      onClick={() => setIsOpen(!isOpen)}
    >
      <Text component="span" inherit lineClamp={isOpen ? 0 : 2}>
        {children}
      </Text>
    </UnstyledButton>
  );
}
