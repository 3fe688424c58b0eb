import type { PrintOrder } from '../../../api/print/printTemplates';
import type { PrintContext } from './fields';
import { DEFAULT_PRINT_SETTINGS } from './settings';

/** A sample order to preview designs with. It is never sent to the service. */

const PLACED_AT = new Date().toISOString();
const STREET = 'বাড়ি ২২, রোড ৭, মিরপুর-১০';
const DHAKA = 'ঢাকা';
const NAME = 'মোঃ সাইফুল ইসলাম';
const PHONE = '01712000000';

export const SAMPLE_ORDER: PrintOrder = {
  id: 1001,
  invoice_no: 'INV-2026-1001',
  contact_id: 7,
  status_id: 3,
  status_code: 'confirmed',
  status_label_bn: 'কনফার্মড',
  workflow_code: 'raw',
  workflow_column_key: 'confirmed',
  ship_name: NAME,
  customer_name: NAME,
  ship_phone: PHONE,
  customer_phone: PHONE,
  ship_address: STREET,
  ship_division: DHAKA,
  ship_district: DHAKA,
  contact_district: DHAKA,
  ship_city_corporation: 'ঢাকা উত্তর সিটি কর্পোরেশন',
  ship_thana: 'মিরপুর',
  ship_union: null,
  contact_address: `${STREET}, ${DHAKA}`,
  subtotal: '1450.00',
  discount: '50.00',
  delivery_charge: '60.00',
  advance_paid: '200.00',
  grand_total: '1460.00',
  source: 'website',
  utm: {},
  assigned_user: null,
  order_note: 'ডেলিভারির আগে ফোন করবেন',
  idempotency_key: null,
  placed_at: PLACED_AT,
  created_at: PLACED_AT,
  serial_no: 42,
  shipment_summary: {
    courier_name: 'Steadfast',
    awb_no: 'SF-99223311',
    status: 'in_transit',
    booked_at: PLACED_AT,
    last_sync_at: PLACED_AT,
  },
  items: [
    {
      id: 1,
      product_id: 11,
      variant_id: null,
      item_name: 'পাঞ্জাবি (সাদা)',
      product_name: 'পাঞ্জাবি (সাদা)',
      product_sku: 'PAN-WHT-M',
      qty: '1',
      unit_price: '850.00',
      unit_cost: '500.00',
      line_total: '850.00',
      is_original: true,
    },
    {
      id: 2,
      product_id: 12,
      variant_id: null,
      item_name: 'T-shirt',
      product_name: 'T-shirt',
      product_sku: 'TSH-BLK-L',
      qty: '2',
      unit_price: '300.00',
      unit_cost: '150.00',
      line_total: '600.00',
      is_original: false,
    },
  ],
};

export const SAMPLE_PREVIEW_CONTEXT: PrintContext = {
  order: SAMPLE_ORDER,
  settings: {
    ...DEFAULT_PRINT_SETTINGS,
    businessName: 'Brimvale Demo Shop',
    businessAddress: 'Dhaka, Bangladesh',
    businessPhone: '01700000000',
  },
  pageIndex: 1,
  pageCount: 1,
  customFields: { product_name: 'Sundarban Honey 500 g', sku: 'SKU-HNY-500', price: '550' },
};
