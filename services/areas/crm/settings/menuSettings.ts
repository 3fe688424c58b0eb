import { z } from 'zod';
import { int } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import { type Store, table } from '../../../core/store';
import { roleById } from '../../../crm/staff/roles';
import { crm } from '../../../services';
import { menuRowJson, menuRows } from './gates';

/** Visibility and order of menu entries for a company and its roles, and the links of the help rows. */

const MANAGER = 'feature.hrm_manager';

/** Links that replace the default documentation links, for all companies. */
const helpLinks = table(() => new Map<string, string>());

const roleOf = (company: Store, id: number | null | undefined): string | null =>
  id == null ? null : roleById(company, id).code;

function rowOf(company: Store, menu_key: string, role: string | null) {
  const rows = company.get(menuRows);
  const known = rows.find((row) => row.menu_key === menu_key && row.role === role);
  if (known) return known;
  const row = { menu_key, role, visible: null, position_override: null };
  rows.push(row);
  return row;
}

export default [
  crm.get('/api/v1/menu/', { permission: MANAGER }, ({ company }) => ({
    items: company.get(menuRows).map(menuRowJson(company)),
  })),

  crm.put(
    '/api/v1/menu/bulk/',
    {
      permission: MANAGER,
      body: { keys: z.array(z.string().min(1)).min(1), visible: z.boolean(), role_id: z.number().nullable() },
    },
    ({ company, body: { keys, visible, role_id } }) => {
      const rows = keys.map((key) =>
        Object.assign(rowOf(company, key, roleOf(company, role_id)), { visible }),
      );
      return { items: rows.map(menuRowJson(company)) };
    },
  ),

  crm.put(
    '/api/v1/menu/positions/',
    {
      permission: MANAGER,
      body: { ordered_keys: z.array(z.string().min(1)).min(1), role_id: z.number().nullable() },
    },
    ({ company, body: { ordered_keys, role_id } }) => {
      const rows = ordered_keys.map((key, index) =>
        Object.assign(rowOf(company, key, roleOf(company, role_id)), { position_override: (index + 1) * 10 }),
      );
      return { items: rows.map(menuRowJson(company)) };
    },
  ),

  crm.delete(
    '/api/v1/menu/:key/',
    { permission: MANAGER, query: { role_id: int.optional() } },
    ({ company, params, query }) => {
      const role = roleOf(company, query.role_id);
      const rows = company.get(menuRows);
      const index = rows.findIndex((row) => row.menu_key === params.key && row.role === role);
      if (index >= 0) rows.splice(index, 1);
    },
  ),

  crm.get('/api/v1/help-links/', {}, ({ store }) => ({
    overrides: Object.fromEntries(store.get(helpLinks)),
  })),

  crm.put(
    '/api/v1/help-links/',
    { body: { menu_key: z.string().startsWith('HELP.'), url: z.string() } },
    ({ store, user, body: { menu_key, url } }) => {
      if (user.role !== 'founder') {
        throw new Refusal(403, 'Only founders change the help links.', 'permission_denied');
      }
      if (url && !z.url({ protocol: /^https?$/ }).safeParse(url).success) {
        throw new Refusal(400, `${url} is not a web address.`, 'invalid_url');
      }
      if (url) store.get(helpLinks).set(menu_key, url);
      else store.get(helpLinks).delete(menu_key);
      return { menu_key, url };
    },
  ),
];
