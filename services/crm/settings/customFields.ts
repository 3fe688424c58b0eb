import { type Store, sampleTable } from '../../core/store';
import { decimalText } from '../amounts';
import { orders } from '../orders/orders';
import { products } from '../stock/products';

/** Custom fields of the company. */

export const FIELD_TYPES = [
  'text',
  'number',
  'date',
  'checkbox',
  'dropdown',
  'multiselect',
  'image',
  'file',
] as const;
export const ENTITIES = ['contact', 'order', 'product'] as const;
type Entity = (typeof ENTITIES)[number];

export interface FieldDefinition {
  id: number;
  entity_type: Entity;
  field_key: string;
  label_bn: string;
  label_en: string | null;
  field_type: (typeof FIELD_TYPES)[number];
  is_required: boolean;
  display_order: number;
  active: boolean;
}

export const fieldDefinitions = sampleTable((): FieldDefinition[] => [
  field(1, 'order', 'product_name', 'পণ্যের নাম', 'Product name', 'text'),
  field(2, 'order', 'sku', 'এসকেইউ', 'SKU', 'text'),
  field(3, 'order', 'price', 'দাম', 'Price', 'number'),
  field(4, 'order', 'gift_wrap', 'উপহার মোড়ক', null, 'checkbox'),
  { ...field(5, 'order', 'old_branch', 'পুরনো শাখা', 'Old branch', 'text'), active: false },
  field(6, 'contact', 'birthday', 'জন্মদিন', 'Birthday', 'date'),
  field(7, 'product', 'harvest', 'সংগ্রহের মৌসুম', 'Harvest', 'dropdown'),
]);

function field(
  id: number,
  entity_type: Entity,
  field_key: string,
  label_bn: string,
  label_en: string | null,
  field_type: FieldDefinition['field_type'],
): FieldDefinition {
  return {
    id,
    entity_type,
    field_key,
    label_bn,
    label_en,
    field_type,
    is_required: false,
    display_order: id,
    active: true,
  };
}

/** Sample values of an order's custom fields. Other records have none. */
export function fieldValues(company: Store, entity: Entity, id: number): Record<string, unknown> {
  if (entity !== 'order' || company.get(fieldDefinitions).length === 0) return {};
  const [line] = company.get(orders).get(id).items;
  const product = company.get(products).find((one) => one.id === line?.product_id);
  return {
    ...(line &&
      product && { product_name: product.name_bn, sku: product.sku, price: decimalText(line.unit_price) }),
    gift_wrap: id % 3 === 0,
  };
}
