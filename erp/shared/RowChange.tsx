import { type ButtonProps, Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { createContext, type ReactNode, use } from 'react';
import type { PressableChange } from '../../common/office/calls/useChange';
import { showErrorToast } from '../../common/office/toasts';
import { NamedButton } from './NamedButton';

/** What can be done with a row of the list, one at a time; null for those who may not. */
export const RowChange = createContext<PressableChange<number> | null>(null);

interface RowButtonProps extends ButtonProps {
  id: number;
  /** Tells this row's button from those of the others. */
  rowName: string;
  children: ReactNode;
}

/** What lies below the content, such as the chat button. */
const FOOT = 72;

/** Below the screen nobody would read it, and scrolling there would move the next row under the mouse. */
function tellIfBelow(failure: HTMLElement | null) {
  if (!failure || failure.getBoundingClientRect().bottom <= window.innerHeight - FOOT) return;
  const toast = showErrorToast(failure.textContent);
  // With the next press it no longer holds.
  return () => void notifications.hide(toast);
}

export function RowButton({ id, rowName, children, ...button }: RowButtonProps) {
  const change = use(RowChange);
  if (!change) return null;
  return (
    <>
      <NamedButton
        {...button}
        about={rowName}
        loading={change.pending === id}
        disabled={change.isPending}
        onClick={() => change.press(id)}
      >
        {children}
      </NamedButton>
      {/* Below its button and those beside it: no row moves, so another try hits the same one. */}
      {change.failed === id && (
        <Text
          ref={tellIfBelow}
          size="xs"
          c="var(--bv-danger)"
          role="alert"
          style={{ flex: '1 0 100%', order: 1, whiteSpace: 'normal' }}
        >
          {change.failure}
        </Text>
      )}
    </>
  );
}
