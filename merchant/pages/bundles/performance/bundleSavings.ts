import type { BundlePerformanceRow } from '../../../api/stock/bundles';

/** The first one that saves the customer anything. */
export const bestBundle = (rows: readonly BundlePerformanceRow[]) =>
  rows.find(({ savings_amount }) => Number(savings_amount) > 0);

/** What the customer saves, in percent of the price of the single items; below 0 when the bundle costs more. */
export function savingsPercent({ savings_amount, individual_sell_total }: BundlePerformanceRow): number {
  const separateTotal = Number(individual_sell_total);
  return separateTotal > 0 ? Math.min(100, (Number(savings_amount) / separateTotal) * 100) : 0;
}

export const savingsText = ({ savings_amount, savings_percent }: BundlePerformanceRow) =>
  `${savings_amount} (${savings_percent ?? '-'}%)`;
