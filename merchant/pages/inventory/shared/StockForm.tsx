import type { ComponentProps } from 'react';
import { FormFrame } from '../../../../common/office/form/FormFrame';
import classes from './StockForm.module.css';
import { useInventoryText } from './useInventoryText';

interface StockFormProps extends Omit<ComponentProps<typeof FormFrame>, 'cancel' | 'footClassName'> {
  /** Undefined if the form is part of the page. */
  onClose?: () => void;
}

/** A form for stock and purchasing that translates the service's error messages. */
export function StockForm({ onClose, ...frame }: StockFormProps) {
  const { errorText } = useInventoryText();
  return (
    <FormFrame
      {...frame}
      reasonOf={errorText}
      {...(onClose && { cancel: onClose })}
      footClassName={onClose ? classes.foot : classes.end}
    />
  );
}
