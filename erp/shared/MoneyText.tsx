import type { CSSProperties } from 'react';
import { formatDecimal } from './amounts';
import classes from './MoneyText.module.css';

interface MoneyTextProps {
  value: string | number | null | undefined;
  /** Mostly the currency. */
  suffix?: string;
  /** Chosen by what the figure means, not by its sign. */
  tone?: 'positive' | 'negative' | 'neutral';
  /** Shows a plus, too; a minus shows always. */
  showSign?: boolean;
  /** The longest fraction of a column: its points then stand below each other. */
  decimals?: number;
  /** Shows every digit that the service has sent, zeros too. */
  isExact?: boolean;
}

/** 933970.75 reads 9 33 970.75: the gaps are margins, so that what is copied stays a number. */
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
  const missing = behindPoint(decimals) - behindPoint(fraction?.length);
  return (
    <span className={classes.amount} data-tone={tone} data-zero={number === 0 || undefined} dir="ltr">
      {sign}
      {groups(whole).map((digits, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the groups are known by their place
        <span key={place} className={classes.group}>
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

/** How many characters the point and what follows it take. */
const behindPoint = (decimals = 0) => (decimals > 0 ? decimals + 1 : 0);

/** The last three digits, and before them always two: lakh and crore. */
const groups = (whole: string): string[] =>
  /^\d{4,}$/.test(whole)
    ? [...(whole.slice(0, -3).match(/\d{1,2}(?=(\d\d)*$)/g) ?? []), whole.slice(-3)]
    : [whole];
