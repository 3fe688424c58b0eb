import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { get, patch } from '../request';

/** A company's own rules for entering and reviewing orders. */

export interface OrderToggles {
  order_creation_attachments_enabled?: boolean;
  order_creation_email_field_enabled?: boolean;
  custom_order_field_enabled?: boolean;
  mandatory_order_source?: boolean;
  mandatory_shipping_note?: boolean;
  mandatory_advance_transaction_id?: boolean;
  /** Absent means on. */
  upsell_status_drag_enabled?: boolean;
  order_delete_enabled?: boolean;
  /** Prefilled as the note of new orders. */
  default_shipping_note?: string;
}

export interface AdvancedSettings {
  toggles: OrderToggles;
  /** Discounts and changed prices above this share of the order's value need a review. */
  discount_review_threshold: string | number;
  price_override_threshold: string | number;
}

export const ADVANCED_SETTINGS_KEY = ['advanced-settings'];

export const getAdvancedSettings = () => get<AdvancedSettings>('/api/v1/advanced-settings/');
/** Expects only the changed values. */
export const updateAdvancedSettings = (changes: Partial<AdvancedSettings>) =>
  patch<AdvancedSettings>('/api/v1/advanced-settings/', changes);

export const advancedSettingsQuery = () =>
  queryOptions({ queryKey: ADVANCED_SETTINGS_KEY, queryFn: getAdvancedSettings });
export const advancedSettingsChange = defineChange({
  send: updateAdvancedSettings,
  invalidates: () => [ADVANCED_SETTINGS_KEY],
  retry: 'idempotent',
});

/** Switches of `AdvancedSettings`, in groups; each is labelled `advancedSettings.<switch>`. */
export const ORDER_CREATION_TOGGLES = [
  'order_creation_attachments_enabled',
  'order_creation_email_field_enabled',
  'custom_order_field_enabled',
  'mandatory_order_source',
  'mandatory_shipping_note',
  'mandatory_advance_transaction_id',
] as const;
export const SALES_TOGGLES = ['upsell_status_drag_enabled'] as const;
export const DANGER_ZONE_TOGGLES = ['order_delete_enabled'] as const;

/** The review thresholds are shares from 0 to 1. */
export const THRESHOLD_MIN = 0;
export const THRESHOLD_MAX = 1;
