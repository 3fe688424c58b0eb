import type { ButtonProps } from '@mantine/core';
import { createContext, use } from 'react';
import type { PressableChange } from '../../common/office/calls/useChange';
import { NamedButton } from './NamedButton';

type Change = PressableChange<number> | null;

/** What can be done with a row of a `ListTable`, whose columns are constants; null for those who may not. */
export const RowChange = createContext<Change>(null);

interface RowButtonProps extends ButtonProps {
  id: number;
  /** Tells this row's button from those of the others. */
  rowName: string;
  /** For other tables. */
  change?: Change;
  children: string;
}

/** One row after the other. */
export function RowButton({ id, rowName, change: own, disabled, ...button }: RowButtonProps) {
  const ofList = use(RowChange);
  const change = own ?? ofList;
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
