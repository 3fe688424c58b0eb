import { Refusal } from '../../core/refusal';
import { hasSamples, type Store, table } from '../../core/store';

/** Settings for handling orders. */

export const orderSettings = table(() => ({ assigned_mode: false }));

export const advancedSettings = table((company) => ({
  toggles: {
    order_creation_attachments_enabled: false,
    order_creation_email_field_enabled: false,
    custom_order_field_enabled: false,
    mandatory_order_source: true,
    mandatory_shipping_note: false,
    mandatory_advance_transaction_id: false,
    upsell_status_drag_enabled: true,
    order_delete_enabled: true,
    default_shipping_note: hasSamples(company) ? 'Call before delivery' : '',
  },
  discount_review_threshold: '0.25',
  price_override_threshold: '0.20',
}));

export function checkShippingNote(company: Store, note: string | undefined): void {
  if (company.get(advancedSettings).toggles.mandatory_shipping_note && !note) {
    throw new Refusal(400, 'A shipping note is required.', 'missing_field');
  }
}

const allActions = { update_status: true, confirm: true, cancel: true, hold: true, book: true };

export const bulkActions = table(() => ({
  dropdown_enabled: true,
  intermediate_menu_enabled: false,
  raw: { ...allActions },
  approved: { ...allActions },
}));
