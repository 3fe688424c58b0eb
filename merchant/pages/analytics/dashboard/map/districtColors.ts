import type { DistrictStat } from '../../../../api/figures/analytics';
import { deliveryRateColor, orderCountColor } from '../../../../api/figures/analyticsDisplay';

export type MapMetric = 'delivery_rate' | 'order_count';

/** Colours districts by delivery rate, or by order count relative to the busiest district. */
export function districtColors(districts: readonly DistrictStat[], metric: MapMetric) {
  const busiest = Math.max(0, ...districts.map(({ order_count }) => order_count));
  return districts.map(({ district, delivery_rate, order_count }) => ({
    district,
    color:
      metric === 'delivery_rate' ? deliveryRateColor(delivery_rate) : orderCountColor(order_count, busiest),
  }));
}

export const ratePercent = (share: number) => `${(share * 100).toFixed(1)}%`;
