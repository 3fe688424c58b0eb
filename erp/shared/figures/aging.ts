import type { MantineColor } from '@mantine/core';

const SERIES: readonly MantineColor[] = ['brand', 'ocean', 'orange', 'red'];

export const seriesColor = (index: number): MantineColor => SERIES[index % SERIES.length] as MantineColor;

interface Bucket {
  name: string;
  amount: string;
  color: MantineColor;
  /** Percentage of the total. */
  share: number;
}

/** The amounts due by days overdue, in the service's order. A bucket's colour doesn't depend on the others. */
export function agingBuckets(totals: Readonly<Record<string, string>> = {}): Bucket[] {
  const buckets = Object.entries(totals).map(([name, amount]) => ({
    name,
    amount,
    value: Number(amount) || 0,
  }));
  const sum = buckets.reduce((all, { value }) => all + value, 0);
  return buckets.map(({ name, amount, value }, index) => ({
    name,
    amount,
    color: seriesColor(index),
    share: sum > 0 ? (value / sum) * 100 : 0,
  }));
}

/** Orange for more than a month overdue, red for more than two. */
export const latenessColor = (days: number): MantineColor =>
  days > 60 ? 'red' : days > 30 ? 'orange' : 'blue';
