import type { ButtonProps } from '@mantine/core';
import { createContext, use } from 'react';
import type { PressableChange } from '../../common/office/calls/useChange';
import { NamedButton } from './NamedButton';

type PendingChange = PressableChange<number> | null;

/** The change for the row buttons of a `ListTable`, whose columns are constants. Null without the permission. */
export const RowChange = createContext<PendingChange>(null);

interface RowButtonProps extends ButtonProps {
  id: number;
  /** Identifies the row for screen readers. */
  rowName: string;
  /** Used instead of the context, for other tables. */
  change?: PendingChange;
  children: string;
}

/** Disabled while the change is pending for any row. */
export function RowButton({ id, rowName, change: ownChange, disabled, ...button }: RowButtonProps) {
  const listChange = use(RowChange);
  const change = ownChange ?? listChange;
  return (
    change && (
      <NamedButton
        {...button}
        about={rowName}
        loading={change.pending === id}
        disabled={disabled || change.isPending}
        onClick={() => change.press(id)}
      />
    )
  );
}
