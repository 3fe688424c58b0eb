import {
  type AdvancedSettings,
  type OrderToggles,
  THRESHOLD_MAX,
  THRESHOLD_MIN,
} from '../../../api/orders/orderSettings';

type Switches = Required<Omit<OrderToggles, 'default_shipping_note'>>;

export interface SettingsForm extends Switches {
  default_shipping_note: string;
  /** As typed; empty leaves the stored one. */
  discount_review_threshold: string | number;
  price_override_threshold: string | number;
}

const THRESHOLDS = ['discount_review_threshold', 'price_override_threshold'] as const;

/** What is sent: only what was changed, thresholds as texts. */
export function settingsChanges(changed: Partial<SettingsForm>): Partial<AdvancedSettings> {
  const { discount_review_threshold, price_override_threshold, ...toggles } = changed;
  const thresholds = { discount_review_threshold, price_override_threshold };
  const typed = THRESHOLDS.filter((name) => String(thresholds[name] ?? '') !== '');
  return {
    ...(Object.keys(toggles).length > 0 && { toggles }),
    ...Object.fromEntries(typed.map((name) => [name, String(thresholds[name])])),
  };
}

export function thresholdMistakes(values: SettingsForm, text: string) {
  const isWrong = (typed: string | number) =>
    typed !== '' && !(Number(typed) >= THRESHOLD_MIN && Number(typed) <= THRESHOLD_MAX);
  return Object.fromEntries(THRESHOLDS.map((name) => [name, isWrong(values[name]) ? text : null]));
}
