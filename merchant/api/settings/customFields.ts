import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { ApiError } from '../../../common/office/calls/ApiError';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, flag, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { get, patch, post } from '../request';
import { settingsKeys } from './settingsKeys';

/** A company's custom fields: their types, the records that have them, and their values. */

export const CUSTOM_FIELD_TYPES = [
  'text',
  'number',
  'date',
  'checkbox',
  'dropdown',
  'multiselect',
  'image',
  'file',
] as const;
export const CUSTOM_FIELD_ENTITY_TYPES = [
  { value: 'contact', labelKey: 'settings.entityContact' },
  { value: 'order', labelKey: 'settings.entityOrder' },
  { value: 'product', labelKey: 'settings.entityProduct' },
] as const;

export type CustomFieldEntity = (typeof CUSTOM_FIELD_ENTITY_TYPES)[number]['value'];

export interface CustomFieldDefinition {
  id: number;
  entity_type: CustomFieldEntity;
  /** Print templates refer to it as `custom.<field_key>`. */
  field_key: string;
  label_bn: string;
  label_en: string | null;
  field_type: (typeof CUSTOM_FIELD_TYPES)[number];
  is_required: boolean;
  display_order: number;
  active: boolean;
}

export type CustomFieldValues = Readonly<Record<string, unknown>>;

const DEFINITIONS = '/api/v1/metadata/definitions/';

interface DefinitionFilter {
  entity?: CustomFieldEntity;
  includeInactive?: boolean;
}

const listCustomFieldDefinitions = ({ entity, includeInactive }: DefinitionFilter) =>
  get<{ items: CustomFieldDefinition[] }>(
    `${DEFINITIONS}${buildQuery({
      entity_type: whenSet(entity),
      include_inactive: flag(includeInactive, 'true'),
    })}`,
  );

const getCustomFieldValues = (entity: CustomFieldEntity, id: number) =>
  get<{ values: CustomFieldValues }>(
    `/api/v1/metadata/values/${buildQuery({ entity_type: entity, entity_id: String(id) })}`,
  );

export const customFieldQueries = {
  definitions: (filter: DefinitionFilter = {}) =>
    queryOptions({
      queryKey: settingsKeys.fields(
        `${filter.entity ?? 'all'}:${filter.includeInactive ? 'inactive' : 'active'}`,
      ),
      queryFn: async () => (await listCustomFieldDefinitions(filter)).items,
    }),
  values: (entity: CustomFieldEntity, id: number) =>
    queryOptions({
      queryKey: ['custom-field-values', entity, id],
      queryFn: async () => (await getCustomFieldValues(entity, id)).values,
    }),
};

/** The custom field values of several orders, by order id. Orders without custom fields have an empty object. */
export async function readOrderCustomFields(
  orderIds: readonly number[],
): Promise<Record<number, CustomFieldValues>> {
  const read = async (id: number) => {
    const answer = await getCustomFieldValues('order', id).catch((error) => {
      // A 4xx response means that the order has no such fields. Other errors are thrown: a label would otherwise be
      // printed without its product.
      if (!(error instanceof ApiError && error.status < 500)) throw error;
      return { values: {} };
    });
    return [id, answer.values] as const;
  };
  return Object.fromEntries(await Promise.all(orderIds.map(read)));
}

const invalidates = () => [settingsKeys.all];

const setFieldActive = ({ id, active }: { id: number; active: boolean }) =>
  patch<CustomFieldDefinition>(`${DEFINITIONS}${id}/`, { active });

export const customFieldChanges = {
  create: defineChange({
    send: (definition: Omit<CustomFieldDefinition, 'id' | 'active'>) =>
      post<CustomFieldDefinition>(DEFINITIONS, definition),
    invalidates,
    retry: newIn(
      async ({ entity_type }) => (await listCustomFieldDefinitions({ entity: entity_type })).items,
      containsValues,
    ),
  }),
  /** Fields can only be disabled, not deleted. */
  setActive: defineChange({
    send: setFieldActive,
    invalidates,
    retry: setFieldActive,
  }),
};
