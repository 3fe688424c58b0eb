import { Text } from '@mantine/core';
import { modals } from '@mantine/modals';
import type { ReactNode } from 'react';
import { say } from './words';

interface ConfirmWords {
  title?: ReactNode;
  /** Text of the button that confirms. */
  confirm?: string;
  cancel?: string;
  danger?: boolean;
  /** The name of the record, where the question itself doesn't say it. */
  about?: string;
}

/** Asks before something is done. Can be called from anywhere. The action itself tells people when it fails. */
export function openConfirmDialog(
  message: ReactNode,
  onConfirm: () => void,
  { title, confirm = say('confirm'), cancel = say('cancel'), danger = true, about }: ConfirmWords = {},
): void {
  let confirmed = false;
  modals.openConfirmModal({
    title: title ?? say('confirm'),
    size: 420,
    closeButtonProps: { 'aria-label': say('close') },
    children: (
      <>
        <Text size="sm">{message}</Text>
        {about && (
          <Text size="sm" fw={700} dir="auto">
            {about}
          </Text>
        )}
      </>
    ),
    labels: { confirm, cancel },
    // A hasty Enter must not delete anything.
    cancelProps: { 'data-autofocus': danger || undefined },
    confirmProps: {
      variant: 'filled',
      color: danger ? 'red' : 'teal',
      'data-autofocus': !danger || undefined,
    },
    onConfirm() {
      // The button can still be pressed while the dialog fades.
      if (!confirmed) onConfirm();
      confirmed = true;
    },
  });
}
