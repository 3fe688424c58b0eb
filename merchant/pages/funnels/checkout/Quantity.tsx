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

/** With its point, for which some keyboards have a comma: 1.5 is not 15. */
const readTyped = (text: string) =>
  text
    .replace(',', '.')
    .replace(/[^\d.]/g, '')
    .slice(0, LONGEST);

/** The buttons lead to whole pieces, and are for the thumb; keyboard and screen reader have the field. */
export function Quantity({ label, value, onChange }: QuantityProps) {
  const id = useId();
  const quantity = Number(value) || 1;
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
          onClick={() => onChange(String(Math.ceil(quantity) - 1))}
        >
          <IconMinus size={20} stroke={1.6} />
        </button>
        <input
          id={id}
          inputMode="decimal"
          value={value}
          onChange={(event) => onChange(readTyped(event.currentTarget.value))}
          onBlur={() => onChange(String(quantity))}
        />
        <button
          type="button"
          tabIndex={-1}
          aria-hidden
          onClick={() => onChange(String(Math.floor(quantity) + 1))}
        >
          <IconPlus size={20} stroke={1.6} />
        </button>
      </div>
    </div>
  );
}
