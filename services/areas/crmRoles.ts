/*
 * Lists roles, the permission catalogue, the permissions of one role, and staff records. Each
 * route names the manager right in its options, so the handlers hold no check of their own. Roles
 * and the catalogue are built once at load from constants, and just the two user routes read the
 * company's store. Nothing here writes.
 */
import { notFound } from '../core/refusal';
import { staffRecords } from '../crm/staffRecords';
import { PERMISSIONS, permissionsOf } from '../permissions';
import { crm } from '../services';

/** Roles, what they may do, and staff records. */

const MANAGER = 'feature.hrm_manager';

/**
 * Ids follow the position, from 1 for founder to 5 for packer, so reordering the list changes
 * them.
 */
const ROLES = [
  { code: 'founder', name_bn: 'ফাউন্ডার', is_system: true },
  { code: 'owner', name_bn: 'মালিক', is_system: true },
  { code: 'admin', name_bn: 'অ্যাডমিন', is_system: true },
  { code: 'agent', name_bn: 'অর্ডার এজেন্ট', is_system: false },
  { code: 'packer', name_bn: 'প্যাকিং', is_system: false },
].map((role, index) => ({ id: index + 1, ...role }));

/** The catalogue's modules, by what a code is about; the first that fits counts. */
const MODULES: [module: string, about: RegExp][] = [
  ['BIL', /commission|rates|expense/],
  ['ANA', /analytics|report/],
  ['CNT', /contact|upsell|tellysales/],
  ['CNF', /confirm|fraud/],
  ['SET', /settings|company_profile|websites/],
  ['CON', /integration|courier/],
  ['INV', /stock|product|purchase/],
  ['HRM', /hrm/],
  ['ORD', /order|search|scan/],
];

/**
 * The category ends at the first dot and the label starts after the last one:
 * 'action.contact.view_tellysales_status' gives 'action', 'View tellysales status' and the module
 * CNT.
 */
const catalogue = PERMISSIONS.map((code) => {
  const words = code.split('.').at(-1)?.replaceAll('_', ' ') ?? code;
  return {
    code,
    label_bn: words.charAt(0).toUpperCase() + words.slice(1),
    category: code.slice(0, code.indexOf('.')),
    module_code: MODULES.find(([, about]) => about.test(code))?.[0] ?? '',
  };
});

/**
 * A missing or unknown code ends in a not-found error, so callers can use the result without a
 * check.
 */
function roleOf(code = '') {
  const role = ROLES.find((one) => one.code === code);
  if (!role) throw notFound('Role');
  return role;
}

export default [
  crm.get('/api/v1/hrm/roles/', { right: MANAGER }, () => ROLES),
  crm.get('/api/v1/hrm/permissions/', { right: MANAGER }, () => catalogue),
  crm.get('/api/v1/hrm/roles/:role/permissions/', { right: MANAGER }, ({ params }) => {
    // Resolving the role first means that permissionsOf is called only with a code from ROLES.
    const granted = permissionsOf(roleOf(params.role).code);
    return {
      permissions: PERMISSIONS.map((code) => ({ permission_code: code, allowed: granted.includes(code) })),
    };
  }),

  crm.get('/api/v1/hrm/users/', { right: MANAGER }, ({ company }) => ({ items: company.get(staffRecords) })),
  crm.get('/api/v1/hrm/users/:id/permission-overrides/', { right: MANAGER }, ({ company, id }) => {
    // An unknown user gets an error, not an empty list of overrides.
    if (!company.get(staffRecords).some(({ user_id }) => user_id === id)) throw notFound('User');
    return { overrides: [] };
  }),
];
