import type { Icon } from '@tabler/icons-react';
import { type HTMLInputAutoCompleteAttribute, useId } from 'react';
import classes from './checkout.module.css';

interface CheckoutFieldProps {
  name: string;
  label: string;
  Icon: Icon;
  value: string;
  onChange: (text: string) => void;
  isInvalid: boolean;
  required?: boolean;
  type?: 'tel';
  autoComplete?: HTMLInputAutoCompleteAttribute;
  /** More than one renders a textarea. */
  lines?: number;
}

export function CheckoutField({
  label,
  Icon,
  onChange,
  isInvalid,
  lines,
  type,
  ...properties
}: CheckoutFieldProps) {
  const id = useId();
  const field = {
    ...properties,
    id,
    'aria-invalid': isInvalid,
    onChange: (event: { currentTarget: { value: string } }) => onChange(event.currentTarget.value),
  };
  return (
    <div className={classes.field}>
      <label htmlFor={id}>
        {label}
        {properties.required && <span aria-hidden> *</span>}
      </label>
      <Icon size={20} stroke={1.6} aria-hidden />
      {lines ? (
        <textarea rows={lines} dir="auto" {...field} />
      ) : (
        <input type={type} dir={type ? 'ltr' : 'auto'} {...field} />
      )}
    </div>
  );
}
