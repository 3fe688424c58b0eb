import type { CSSProperties } from 'react';
import { formatDecimal } from './amounts';
import classes from './MoneyText.module.css';

interface MoneyTextProps {
  value: string | number | null | undefined;
  /** Usually the currency. */
  suffix?: string;
  /** Depends on the meaning of the amount, not on its sign. */
  tone?: 'positive' | 'negative' | 'neutral';
  /** Also shows a plus. A minus is always shown. */
  showSign?: boolean;
  /** The most decimals in a column, so that the decimal points line up. */
  decimals?: number;
  /** Shows all decimals that the service has sent, including zeros. */
  isExact?: boolean;
}

/** Shows 933970.75 as 9 33 970.75. The gaps are margins, so that the copied text is still a number. */
export function MoneyText({
  value,
  suffix,
  tone = 'neutral',
  showSign = false,
  decimals,
  isExact = false,
}: MoneyTextProps) {
  const text = isExact && value ? String(value) : formatDecimal(value);
  const number = Number(value || Number.NaN);
  const sign = number < 0 ? '−' : showSign && number > 0 ? '+' : '';
  const [whole = '', fraction] = text.replace(/^-/, '').split('.');
  const missing = fractionLength(decimals) - fractionLength(fraction?.length);
  return (
    <span className={classes.amount} data-tone={tone} data-zero={number === 0 || undefined} dir="ltr">
      {sign}
      {digitGroups(whole).map((digits, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the groups are known by their place
        <span key={index} className={classes.group}>
          {digits}
        </span>
      ))}
      <span className={classes.fraction} style={{ '--missing': Math.max(0, missing) } as CSSProperties}>
        {fraction && `.${fraction}`}
      </span>
      {suffix && <span className={classes.suffix}> {suffix}</span>}
    </span>
  );
}

/** The number of characters from the decimal point on. */
const fractionLength = (decimals = 0) => (decimals > 0 ? decimals + 1 : 0);

/** Groups the digits by lakh and crore: the last three, and pairs before them. */
const digitGroups = (whole: string): string[] =>
  /^\d{4,}$/.test(whole)
    ? [...(whole.slice(0, -3).match(/\d{1,2}(?=(\d\d)*$)/g) ?? []), whole.slice(-3)]
    : [whole];
