import type { DistrictStat } from '../../../../api/figures/analytics';
import { deliveryRateColor, orderCountColor } from '../../../../api/figures/analyticsDisplay';

export type MapMetric = 'delivery_rate' | 'order_count';

/** Each district in the colour of its delivery rate, or of its orders beside those of the busiest one. */
export function districtColors(districts: readonly DistrictStat[], metric: MapMetric) {
  const busiest = Math.max(0, ...districts.map(({ order_count }) => order_count));
  return districts.map(({ district, delivery_rate, order_count }) => ({
    district,
    color:
      metric === 'delivery_rate' ? deliveryRateColor(delivery_rate) : orderCountColor(order_count, busiest),
  }));
}

export const ratePercent = (share: number) => `${(share * 100).toFixed(1)}%`;
