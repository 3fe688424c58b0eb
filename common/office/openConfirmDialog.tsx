import { Text } from '@mantine/core';
import { modals } from '@mantine/modals';
import type { ReactNode } from 'react';
import { localize } from './words';

interface ConfirmWords {
  title?: ReactNode;
  /** Text of the button that confirms. */
  confirm?: string;
  cancel?: string;
  danger?: boolean;
  /** The name of the record, if the question doesn't contain it. */
  about?: string;
}

/** Asks for confirmation. Can be called from anywhere. The action has to report its own failure. */
export function openConfirmDialog(
  message: ReactNode,
  onConfirm: () => void,
  {
    title,
    confirm = localize('confirm'),
    cancel = localize('cancel'),
    danger = true,
    about,
  }: ConfirmWords = {},
): void {
  let confirmed = false;
  modals.openConfirmModal({
    title: title ?? localize('confirm'),
    size: 420,
    closeButtonProps: { 'aria-label': localize('close') },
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
