import { hasSamples, type Store, table } from '../../core/store';

/** Warehouses, and settings of the stock ledger. */

export const warehouses = table((company) => [
  { id: 1, code: 'MAIN', name_bn: 'মূল গুদাম', is_default: true, active: true },
  ...(hasSamples(company)
    ? [
        { id: 2, code: 'UTT', name_bn: 'উত্তরা শোরুম', is_default: false, active: true },
        { id: 3, code: 'OLD', name_bn: 'পুরানো গুদাম', is_default: false, active: false },
      ]
    : []),
]);

/** Used for orders, and for counts without another warehouse. */
export const defaultWarehouse = (company: Store): number =>
  company.get(warehouses).find(({ is_default }) => is_default)?.id ?? 1;

export type TrackingMode = 'off' | 'warn' | 'enforce';

export const stockSettings = table(() => ({
  mode: 'warn' as TrackingMode,
  push_enabled: false,
  language: 'bn' as 'en' | 'bn',
}));

/** Reorder points by item. The stock of the last three is at or below theirs. */
const SAMPLE_POINTS = { '1:1': 200, '2:4': 150, '5:0': 60, '1:3': 600, '8:0': 250, '9:18': 150 };

export const reorderPoints = table(
  (company) => new Map<string, number>(hasSamples(company) ? Object.entries(SAMPLE_POINTS) : []),
);
