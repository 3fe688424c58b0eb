import { z } from 'zod';
import { int } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import { byId } from '../../../crm/byId';
import { nonEmptyText } from '../../../crm/fields';
import { ENTITIES, FIELD_TYPES, fieldDefinitions, fieldValues } from '../../../crm/settings/customFields';
import { crm } from '../../../services';

const entity = z.enum(ENTITIES);
const MANAGER = 'feature.hrm_manager';

/** Custom fields of the company, and their values. */
export default [
  crm.get(
    '/api/v1/metadata/definitions/',
    { query: { entity_type: entity.optional(), include_inactive: z.literal('true').optional() } },
    ({ company, query }) => ({
      items: company
        .get(fieldDefinitions)
        .filter(({ entity_type }) => !query.entity_type || entity_type === query.entity_type)
        .filter(({ active }) => active || query.include_inactive)
        .sort((one, other) => one.display_order - other.display_order),
    }),
  ),

  crm.post(
    '/api/v1/metadata/definitions/',
    {
      permission: MANAGER,
      body: {
        entity_type: entity,
        field_key: nonEmptyText,
        label_bn: nonEmptyText,
        label_en: nonEmptyText.nullable(),
        field_type: z.enum(FIELD_TYPES),
        is_required: z.boolean(),
        display_order: z.number(),
      },
    },
    ({ company, body }) => {
      if (!/^[a-z][a-z0-9_]*$/.test(body.field_key)) {
        const message = 'A field key begins with a letter and has only small letters, digits and _.';
        throw new Refusal(400, message, 'invalid_key');
      }
      const all = company.get(fieldDefinitions);
      if (all.some((one) => one.entity_type === body.entity_type && one.field_key === body.field_key)) {
        throw new Refusal(409, `There is a field ${body.field_key} already.`, 'duplicate_key');
      }
      const created = { id: company.next('field', all.at(-1)?.id), ...body, active: true };
      all.push(created);
      return Response.json(created, { status: 201 });
    },
  ),

  crm.patch(
    '/api/v1/metadata/definitions/:id/',
    { permission: MANAGER, body: { active: z.boolean() } },
    ({ company, id, body }) => Object.assign(byId(company.get(fieldDefinitions), id, 'Field'), body),
  ),

  crm.get(
    '/api/v1/metadata/values/',
    { query: { entity_type: entity, entity_id: int } },
    ({ company, query }) => ({ values: fieldValues(company, query.entity_type, query.entity_id) }),
  ),
];
