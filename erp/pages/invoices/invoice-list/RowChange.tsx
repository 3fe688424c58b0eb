import { Button, type ButtonProps } from '@mantine/core';
import { createContext, type ReactNode, use } from 'react';
import type { PressableChange } from '../../../../common/office/calls/useChange';

/** What can be done with a row of the list; one at a time. */
export const RowChange = createContext<PressableChange<number> | null>(null);

interface RowButtonProps extends ButtonProps {
  id: number;
  /** Tells this row's button from those of the others. */
  rowName: string;
  children: ReactNode;
}

export function RowButton({ id, rowName, children, ...button }: RowButtonProps) {
  const change = use(RowChange);
  return (
    <Button
      size="xs"
      {...button}
      aria-label={`${children}: ${rowName}`}
      loading={change?.pending === id}
      disabled={change?.isPending ?? true}
      onClick={() => change?.press(id)}
    >
      {children}
    </Button>
  );
}
