import IconMinus from '@tabler/icons-react/icons/IconMinus';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useId } from 'react';
import classes from './checkout.module.css';

interface QuantityProps {
  label: string;
  value: string;
  onChange: (value: string) => void;
}

const MAX_DIGITS = 4;

/** Keeps the decimal separator, so that 1.5 is rejected instead of read as 15. */
const keepDigits = (text: string) => text.replace(/[^\d.,]/g, '').slice(0, MAX_DIGITS);

export const isWholeNumber = (quantity: string) => /^\d*$/.test(quantity);

/** The buttons are for touch only; keyboards and screen readers use the field. */
export function Quantity({ label, value, onChange }: QuantityProps) {
  const id = useId();
  const quantity = Number.parseInt(value, 10) || 1;
  return (
    <div className={classes.quantity}>
      <label htmlFor={id}>{label}</label>
      {/* Minus stays on the left in RTL languages, too. */}
      <div dir="ltr">
        <button
          type="button"
          tabIndex={-1}
          aria-hidden
          disabled={quantity <= 1}
          onClick={() => onChange(String(quantity - 1))}
        >
          <IconMinus size={20} stroke={1.6} />
        </button>
        <input
          id={id}
          inputMode="numeric"
          aria-invalid={!isWholeNumber(value)}
          value={value}
          onChange={(event) => onChange(keepDigits(event.currentTarget.value))}
          onBlur={() => isWholeNumber(value) && onChange(String(quantity))}
        />
        <button type="button" tabIndex={-1} aria-hidden onClick={() => onChange(String(quantity + 1))}>
          <IconPlus size={20} stroke={1.6} />
        </button>
      </div>
    </div>
  );
}
