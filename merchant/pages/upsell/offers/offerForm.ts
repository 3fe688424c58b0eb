import { latinDigits } from '../../../../common/values/latinDigits';
import type { NewUpsellOffer, UpsellOfferStatus, UpsellOfferType } from '../../../api/stock/upsellOffers';
import { parseRecordId } from '../../../shared/parseRecordId';

export const OFFER_TYPES = [
  { value: 'checkout_bump', labelKey: 'upsell.typeBump' },
  { value: 'post_order_wa', labelKey: 'upsell.typePostWa' },
] as const satisfies readonly { value: UpsellOfferType; labelKey: string }[];

export const EMPTY_OFFER = {
  code: '',
  name_bn: '',
  offer_type: 'checkout_bump' as UpsellOfferType,
  product_id: '',
  variant_id: '',
  unit_price: '',
  qty: '1.0000',
  wa_template_code: '',
  trigger_products: '',
  min_subtotal: '',
  script_bn: '',
};

/** Parses the numbers in a text like "12, 40", in any of the supported digits. Everything else is skipped. */
export const numbersIn = (text: string): number[] =>
  latinDigits(text)
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean)
    .map(parseRecordId)
    .filter(Number.isFinite);

export const isComplete = ({ code, name_bn, product_id, variant_id }: typeof EMPTY_OFFER) =>
  [code, name_bn, product_id].every((text) => text.trim()) &&
  [product_id, variant_id].every((text) => Number.isFinite(parseRecordId(text)));

/** New offers are drafts until they are set live. */
export function offerOf(values: typeof EMPTY_OFFER): NewUpsellOffer {
  const trimOrNull = (text: string) => text.trim() || null;
  const product_ids = numbersIn(values.trigger_products);
  const min_subtotal = values.min_subtotal.trim();
  return {
    code: values.code.trim(),
    name_bn: values.name_bn.trim(),
    offer_type: values.offer_type,
    product_id: parseRecordId(values.product_id),
    variant_id: values.variant_id.trim() ? parseRecordId(values.variant_id) : null,
    unit_price: trimOrNull(values.unit_price),
    qty: values.qty.trim() || '1',
    targeting: { ...(product_ids.length > 0 && { product_ids }), ...(min_subtotal && { min_subtotal }) },
    wa_template_code: trimOrNull(values.wa_template_code),
    script_bn: trimOrNull(values.script_bn),
    status: 'draft',
  };
}

const STATUS_BUTTONS = {
  live: 'upsell.setLive',
  paused: 'upsell.setPaused',
  draft: 'upsell.setDraft',
} as const;

/** The statuses to which an offer can be changed from its current one. */
export function nextStatuses(
  status: string,
): { status: UpsellOfferStatus; labelKey: (typeof STATUS_BUTTONS)[UpsellOfferStatus] }[] {
  const next: UpsellOfferStatus[] =
    status === 'draft' ? ['live'] : status === 'live' ? ['paused', 'draft'] : ['live', 'draft'];
  return next.map((one) => ({ status: one, labelKey: STATUS_BUTTONS[one] }));
}
