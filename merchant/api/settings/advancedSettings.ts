import { defineChange } from '../../../common/office/calls/defineChange';
import { changesOf, type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import {
  ADVANCED_SETTINGS_KEY,
  type AdvancedSettings,
  DANGER_ZONE_TOGGLES,
  getAdvancedSettings,
  ORDER_CREATION_TOGGLES,
  type OrderToggles,
  SALES_TOGGLES,
  THRESHOLD_MAX,
  THRESHOLD_MIN,
  updateAdvancedSettings,
} from '../orders/orderSettings';

/** The order settings as their page edits them: switches, note and thresholds in one flat object. */

type Switches = Required<Omit<OrderToggles, 'default_shipping_note'>>;
export type SettingsSwitch = keyof Switches;

export interface SettingsForm extends Switches {
  default_shipping_note: string;
  /** As typed; an empty value keeps the stored one. */
  discount_review_threshold: string | number;
  price_override_threshold: string | number;
}

const SWITCHES: readonly SettingsSwitch[] = [
  ...ORDER_CREATION_TOGGLES,
  ...SALES_TOGGLES,
  ...DANGER_ZONE_TOGGLES,
];
const THRESHOLDS = ['discount_review_threshold', 'price_override_threshold'] as const;

export function settingsForm({ toggles, ...thresholds }: AdvancedSettings): SettingsForm {
  // Missing switches are off, except for dragging tabs on the upselling board, which is on by default.
  const switches = Object.fromEntries(
    SWITCHES.map((name) => [name, toggles[name] ?? name === 'upsell_status_drag_enabled']),
  );
  return {
    ...(switches as Switches),
    default_shipping_note: toggles.default_shipping_note ?? '',
    // Without trailing zeros, like the fields write numbers on blur: otherwise 0.20 would count as changed.
    discount_review_threshold: String(Number(thresholds.discount_review_threshold)),
    price_override_threshold: String(Number(thresholds.price_override_threshold)),
  };
}

/** The request body: changed values only, with the thresholds as strings. */
export function settingsChanges(changed: Partial<SettingsForm>): Partial<AdvancedSettings> {
  const { discount_review_threshold, price_override_threshold, ...toggles } = changed;
  const thresholds = { discount_review_threshold, price_override_threshold };
  const typed = THRESHOLDS.filter((name) => String(thresholds[name] ?? '') !== '');
  return {
    ...(Object.keys(toggles).length > 0 && { toggles }),
    ...Object.fromEntries(typed.map((name) => [name, String(thresholds[name])])),
  };
}

export function validateThresholds(values: SettingsForm, text: string) {
  const isInvalid = (typed: string | number) =>
    typed !== '' && !(Number(typed) >= THRESHOLD_MIN && Number(typed) <= THRESHOLD_MAX);
  return Object.fromEntries(THRESHOLDS.map((name) => [name, isInvalid(values[name]) ? text : null]));
}

export const advancedSettingsEdit = defineChange({
  async send({ opened, edited }: Omit<Edit<SettingsForm>, 'id'>) {
    const now = settingsForm(await getAdvancedSettings());
    return updateAdvancedSettings(settingsChanges(changesOf(now, mergeEdit(opened, edited, now))));
  },
  invalidates: () => [ADVANCED_SETTINGS_KEY],
  retry: 'idempotent',
});
