import IconMinus from '@tabler/icons-react/icons/IconMinus';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useId } from 'react';
import classes from './checkout.module.css';

interface QuantityProps {
  label: string;
  value: string;
  onChange: (value: string) => void;
}

const LONGEST = 4;

/** With its point: 1.5 is refused, and not 15. */
const readTyped = (text: string) => text.replace(/[^\d.,]/g, '').slice(0, LONGEST);

export const isWhole = (quantity: string) => /^\d*$/.test(quantity);

/** The buttons are for the thumb; keyboard and screen reader have the field. */
export function Quantity({ label, value, onChange }: QuantityProps) {
  const id = useId();
  const quantity = Number.parseInt(value, 10) || 1;
  return (
    <div className={classes.quantity}>
      <label htmlFor={id}>{label}</label>
      {/* Minus and plus keep their sides in every language. */}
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
          aria-invalid={!isWhole(value)}
          value={value}
          onChange={(event) => onChange(readTyped(event.currentTarget.value))}
          onBlur={() => isWhole(value) && onChange(String(quantity))}
        />
        <button type="button" tabIndex={-1} aria-hidden onClick={() => onChange(String(quantity + 1))}>
          <IconPlus size={20} stroke={1.6} />
        </button>
      </div>
    </div>
  );
}
