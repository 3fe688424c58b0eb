import { MoneyText } from '../../../shared/MoneyText';

/** An amount that may be below zero, and says so only then. */
export const Balance = ({ value, suffix }: { value: string; suffix?: string }) => (
  <MoneyText value={value} showSign={Number(value) < 0} {...(suffix && { suffix })} />
);
