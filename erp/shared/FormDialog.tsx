import { Modal } from '@mantine/core';
import type { ComponentProps, ReactNode } from 'react';
import { FormFrame } from '../../common/office/form/FormFrame';
import { useScreenUpTo } from '../../common/office/useScreenUpTo';
import classes from './FormDialog.module.css';

interface FormDialogProps extends Omit<ComponentProps<typeof FormFrame>, 'cancel' | 'footClassName'> {
  title: ReactNode;
  opened: boolean;
  onClose(): void;
  size?: number;
}

/**
 * A form over the page, on a phone in the whole screen. The form belongs to whoever opens the dialog, so what was typed
 * is still there when it is opened again.
 */
export function FormDialog({ title, opened, onClose, size = 560, ...frame }: FormDialogProps) {
  const isPhone = useScreenUpTo('phone');
  return (
    <Modal title={title} opened={opened} onClose={onClose} size={size} fullScreen={isPhone}>
      <FormFrame {...frame} cancel={onClose} footClassName={classes.foot} />
    </Modal>
  );
}
