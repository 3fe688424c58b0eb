import { z } from 'zod';
import { notFound, Refusal } from '../../../core/refusal';
import type { Store } from '../../../core/store';
import { permissionCatalogue } from '../../../crm/staff/permissionCatalogue';
import { permissionOverrides, roleByCode, roles } from '../../../crm/staff/roles';
import { staff, staffMember } from '../../../crm/staff/staff';
import { crm } from '../../../services';
import { menuRows } from '../settings/gates';

/** Roles, their permissions, and exceptions for single members of staff. */

const MANAGER = 'feature.hrm_manager';

const roleJson = ({ id, code, name_bn, is_system }: ReturnType<typeof roleByCode>) => ({
  id,
  code,
  name_bn,
  is_system,
});

/** A custom role of the company; system roles are refused. */
function ownRole(company: Store, code?: string) {
  const role = roleByCode(company, code);
  if (role.is_system) {
    throw new Refusal(403, `${role.code} is a system role and stays as it is.`, 'system_role');
  }
  return role;
}

function requireKnownPermission(permission: string) {
  if (!permissionCatalogue.some(({ code }) => code === permission)) throw notFound('Permission');
}

const entry = { permission_code: z.string(), allowed: z.boolean() };
const name = z.string().trim().min(1);

export default [
  crm.get('/api/v1/hrm/permissions/', { permission: MANAGER }, () => permissionCatalogue),

  crm.get('/api/v1/hrm/roles/', { permission: MANAGER }, ({ company }) => company.get(roles).map(roleJson)),
  crm.post(
    '/api/v1/hrm/roles/',
    { permission: MANAGER, body: { code: z.string(), name_bn: name } },
    ({ company, body }) => {
      const all = company.get(roles);
      if (!/^[a-z][a-z0-9_]*$/.test(body.code)) {
        const message =
          'A role code has lowercase letters, numbers and underscores, and begins with a letter.';
        throw new Refusal(400, message, 'invalid_code');
      }
      if (all.some(({ code }) => code === body.code)) {
        throw new Refusal(409, `There is a role ${body.code} already.`, 'code_taken');
      }
      const id = Math.max(...all.map((role) => role.id)) + 1;
      const role = { id, ...body, is_system: false, granted: new Set<string>() };
      all.push(role);
      return roleJson(role);
    },
  ),
  crm.patch(
    '/api/v1/hrm/roles/:role/',
    { permission: MANAGER, body: { name_bn: name } },
    ({ company, params, body }) => roleJson(Object.assign(ownRole(company, params.role), body)),
  ),
  crm.delete('/api/v1/hrm/roles/:role/', { permission: MANAGER }, ({ company, params }) => {
    const role = ownRole(company, params.role);
    const holders = company.get(staff).filter((member) => member.role === role.code).length;
    if (holders > 0) {
      const who = holders === 1 ? '1 member still holds' : `${holders} members still hold`;
      throw new Refusal(409, `${who} the role ${role.code}. Move them first.`, 'role_in_use');
    }
    const all = company.get(roles);
    all.splice(all.indexOf(role), 1);
    // Rows without a role apply to the whole company and stay.
    const rows = company.get(menuRows);
    rows.splice(0, rows.length, ...rows.filter((row) => row.role !== role.code));
  }),

  crm.get('/api/v1/hrm/roles/:role/permissions/', { permission: MANAGER }, ({ company, params }) => {
    const { granted } = roleByCode(company, params.role);
    return {
      permissions: permissionCatalogue.map(({ code }) => ({
        permission_code: code,
        allowed: granted.has(code),
      })),
    };
  }),
  crm.put(
    '/api/v1/hrm/roles/:role/permissions/',
    { permission: MANAGER, body: entry },
    ({ company, params, body }) => {
      const { code, granted } = roleByCode(company, params.role);
      requireKnownPermission(body.permission_code);
      if (code === 'owner' && body.permission_code === MANAGER && !body.allowed) {
        throw new Refusal(409, 'The owner always manages users and roles.', 'owner_needs_it');
      }
      if (body.allowed) granted.add(body.permission_code);
      else granted.delete(body.permission_code);
      return body;
    },
  ),

  crm.get('/api/v1/hrm/users/:id/permission-overrides/', { permission: MANAGER }, ({ company, id }) => {
    const own = company.get(permissionOverrides).get(staffMember(company, id).user_id) ?? [];
    return { overrides: [...own].map(([permission_code, allowed]) => ({ permission_code, allowed })) };
  }),
  crm.put(
    '/api/v1/hrm/users/:id/permission-overrides/',
    { permission: MANAGER, body: entry },
    ({ company, id, body }) => {
      const { user_id } = staffMember(company, id);
      requireKnownPermission(body.permission_code);
      const all = company.get(permissionOverrides);
      all.set(user_id, (all.get(user_id) ?? new Map()).set(body.permission_code, body.allowed));
      return body;
    },
  ),
  crm.delete(
    '/api/v1/hrm/users/:id/permission-overrides/',
    { permission: MANAGER, query: { permission_code: z.string() } },
    ({ company, id, query }) => {
      company.get(permissionOverrides).get(staffMember(company, id).user_id)?.delete(query.permission_code);
    },
  ),
];
