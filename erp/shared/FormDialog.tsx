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

/** A dialog of this width asks for three things at most; a phone's screen need not be given up for it. */
const QUESTION = 440;
const SCREEN = { content: classes.screen, body: classes.body };

/**
 * A form over the page, on a phone mostly in the whole screen. The form belongs to whoever opens the dialog, so what was typed
 * is still there when it is opened again.
 */
export function FormDialog({ title, opened, onClose, size = 560, ...frame }: FormDialogProps) {
  const isScreen = useScreenUpTo('phone') && size > QUESTION;
  const { error } = frame.form;
  const isOpen = useRef(opened);
  useEffect(() => {
    isOpen.current = opened;
  }, [opened]);
  // Closed while it was saving, or by the failure, it cannot say itself that this has failed.
  useEffect(() => {
    if (!error || isOpen.current) return;
    if (typeof error === 'string') showErrorToast(error);
    else toastFailure(error);
  }, [error]);
  /** The form itself goes a moment later, and may be opened again before that. */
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
      fullScreen={isScreen}
      {...(isScreen && { classNames: SCREEN })}
    >
      <FormFrame {...frame} cancel={close} footClassName={classes.foot} />
    </Modal>
  );
}
