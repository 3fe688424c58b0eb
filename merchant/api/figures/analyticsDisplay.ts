import { colorsOf } from '../../../common/office/values/colors';

/** Labels and colours of the analytics pages. */

export const BI_METRICS = [
  { value: 'orders', labelKey: 'analytics.businessIntelligence.orders' },
  { value: 'revenue', labelKey: 'analytics.businessIntelligence.revenue' },
  { value: 'net_profit', labelKey: 'analytics.businessIntelligence.netProfit' },
  { value: 'ad_spend', labelKey: 'analytics.businessIntelligence.adSpend' },
  { value: 'delivery_cost', labelKey: 'analytics.businessIntelligence.deliveryCost' },
] as const;

export const trendColor = colorsOf({ up: 'green', down: 'red' }, 'dimmed');

/** The translation key of an event's message. */
export const activityMessageKey = (eventType: string) =>
  `analytics.ana07.messages.${eventType.replaceAll('.', '-')}`;

/** The higher the value, the stronger the colour. The lowest one can still be seen. */
export function heatCellColor(value: number, max: number): string {
  const strength = max ? Math.min(1, Math.max(0.05, value / max)) : 0.05;
  return `rgba(77, 171, 247, ${strength})`;
}

type ColorStep = [from: number, color: string];
const colorAt = (steps: readonly ColorStep[], share: number) =>
  (steps.find(([from]) => share >= from) ?? steps.at(-1))?.[1] as string;

/** Colour steps of the district map and its legend. */
export const DELIVERY_RATE_STEPS: readonly ColorStep[] = [
  [0.8, '#2c7bb6'],
  [0.6, '#74a9cf'],
  [0.4, '#a6d96a'],
  [0.2, '#fee08b'],
  [0, '#fdae61'],
];
export const ORDER_COUNT_STEPS: readonly ColorStep[] = [
  [0.8, '#08519c'],
  [0.6, '#3182bd'],
  [0.4, '#6baed6'],
  [0.2, '#bdd7e7'],
  [0, '#f0f0f0'],
];
export const deliveryRateColor = (rate: number) => colorAt(DELIVERY_RATE_STEPS, rate);
export const orderCountColor = (count: number, max: number) =>
  colorAt(ORDER_COUNT_STEPS, max ? count / max : 0);
