import { Text, UnstyledButton } from '@mantine/core';
import { type ReactNode, useState } from 'react';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';

/** A long explanation, shortened to one line (two on phones) until it is clicked. */
export function FoldedNote({ children }: { children: ReactNode }) {
  const isPhone = useScreenUpTo('phone');
  const [isOpen, setIsOpen] = useState(false);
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
      <Text component="span" inherit lineClamp={isOpen ? 0 : isPhone ? 2 : 1}>
        {children}
      </Text>
    </UnstyledButton>
  );
}
