import { Modal } from '@mantine/core';
import { type ComponentProps, type ReactNode, useEffect, useRef } from 'react';
import { FormFrame } from '../../common/office/form/FormFrame';
import { showErrorToast, toastFailure } from '../../common/office/toasts';
import { useScreenUpTo } from '../../common/office/useScreenUpTo';
import classes from './FormDialog.module.css';

interface FormDialogProps extends Omit<ComponentProps<typeof FormFrame>, 'cancel' | 'footClassName'> {
  title: ReactNode;
  opened: boolean;
  onClose(): void;
  size?: number;
}

/** Dialogs up to this width have three fields at most, so they don't need the full screen on phones. */
const SMALL_WIDTH = 440;
const FULL_SCREEN_CLASSES = { content: classes.screen, body: classes.body };

/**
 * A dialog with a form, usually in full screen on phones. The form's state belongs to the parent component, so the
 * input is kept when the dialog is closed and opened again.
 */
export function FormDialog({ title, opened, onClose, size = 560, ...frame }: FormDialogProps) {
  const isFullScreen = useScreenUpTo('phone') && size > SMALL_WIDTH;
  const { error } = frame.form;
  const isOpen = useRef(opened);
  useEffect(() => {
    isOpen.current = opened;
  }, [opened]);
  // If the dialog was closed while saving, or by the failure itself, the error is shown as a notification.
  useEffect(() => {
    if (!error || isOpen.current) return;
    if (typeof error === 'string') showErrorToast(error);
    else toastFailure(error);
  }, [error]);
  /** The form unmounts a moment later, and may be opened again before that. */
  function close() {
    frame.form.leave?.();
    onClose();
  }
  return (
    <Modal
      title={title}
      opened={opened}
      onClose={close}
      size={size}
      fullScreen={isFullScreen}
      {...(isFullScreen && { classNames: FULL_SCREEN_CLASSES })}
    >
      <FormFrame {...frame} cancel={close} footClassName={classes.foot} />
    </Modal>
  );
}
