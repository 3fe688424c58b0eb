import { type Store, sampleTable, table } from '../../../core/store';
import { roles } from '../../../crm/staff/roles';
import { permissionsOf } from '../../../crm/userPermissions';
import { crm } from '../../../services';

/** What a member of staff may open: permission codes, menu visibility and releases. */

interface MenuRow {
  menu_key: string;
  /** Null applies to the whole company. */
  role: string | null;
  visible: boolean | null;
  position_override: number | null;
}

/** The company's changes to the platform's default menu. */
export const menuRows = sampleTable((): MenuRow[] => [
  { menu_key: 'SET.menu', role: null, visible: true, position_override: null },
  { menu_key: 'WEB', role: null, visible: null, position_override: 15 },
  { menu_key: 'CNT', role: null, visible: false, position_override: null },
  { menu_key: 'CNT', role: 'owner', visible: true, position_override: null },
  { menu_key: 'CNT', role: 'admin', visible: true, position_override: null },
  { menu_key: 'CNT', role: 'founder', visible: true, position_override: null },
  { menu_key: 'ORD', role: 'packer', visible: false, position_override: null },
]);

/** Release status of the platform's functions; the CRM, the hub and the consumer portal read the same list. */
export const releases = table(
  () =>
    new Map<string, 'off' | 'founder_only' | 'on'>([
      ['orders.duplicate_detection', 'on'],
      ['orders.scanner', 'on'],
      ['orders.smart_import', 'on'],
      ['settings.new_update', 'on'],
      ['account.shop', 'on'],
      ['account.invoices', 'on'],
      ['account.visit_site', 'on'],
      ['module.jobs', 'on'],
      ['module.school', 'founder_only'],
    ]),
);

export const menuRowJson =
  (company: Store) =>
  ({ role, ...row }: MenuRow) => ({
    ...row,
    role_id: company.get(roles).find(({ code }) => code === role)?.id ?? null,
  });

export default [
  crm.get('/api/v1/me/permissions/', {}, ({ user }) => ({ permissions: permissionsOf(user) })),

  crm.get('/api/v1/me/menu/', {}, ({ company, user }) => ({
    items: company
      .get(menuRows)
      .filter(({ role }) => role === null || role === user.role)
      .map(menuRowJson(company)),
  })),

  crm.get('/api/v1/me/functions/', {}, ({ store, user }) => ({
    functions: Object.fromEntries(
      [...store.get(releases)].map(([key, status]) => [
        key,
        { status, allowed: status === 'on' || (status === 'founder_only' && user.role === 'founder') },
      ]),
    ),
  })),
];
