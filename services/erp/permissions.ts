/** Permissions that ERP endpoints require. */
export const ERP_PERMISSIONS = [
  'analytics.view',
  'api_key.manage',
  'ap.manage',
  'ar.manage',
  'asset.manage',
  'audit.view',
  'bank.manage',
  'budget.manage',
  'cash.count',
  'close.manage',
  'close.override',
  'close.view',
  'coa.manage',
  'company.manage',
  'document.manage',
  'entry.post',
  'expense.manage',
  'group.manage',
  'industry.manage',
  'inventory.manage',
  'journal.manual',
  'party.manage',
  'pay.approve',
  'period.reopen',
  'project.manage',
  'rate.manage',
  'report.view',
  'rev.manage',
  'tax.manage',
  'tre.manage',
  'user.manage',
  'webhook.manage',
  'workflow.manage',
] as const;

/**
 * The union of the literal strings in the list above. A permission added there widens this type by
 * itself, while one removed there turns its remaining uses into type errors.
 */
export type ErpPermission = (typeof ERP_PERMISSIONS)[number];

export interface Role {
  id: number;
  name: string;
  is_system: boolean;
  permissions: readonly ErpPermission[];
}

/**
 * Subtracted from the full list to get the Manager's permissions, so a new entry in
 * `ERP_PERMISSIONS` goes to Manager as well as Owner unless it is also named here.
 */
const managerLacks: ErpPermission[] = ['user.manage', 'company.manage', 'api_key.manage', 'webhook.manage'];

/**
 * Accountant and Viewer list their permissions one by one, so they gain nothing when a new one is
 * introduced.
 */
export const ROLES: readonly Role[] = [
  { id: 1, name: 'Owner', is_system: true, permissions: ERP_PERMISSIONS },
  {
    id: 2,
    name: 'Manager',
    is_system: true,
    permissions: ERP_PERMISSIONS.filter((permission) => !managerLacks.includes(permission)),
  },
  {
    id: 3,
    name: 'Accountant',
    is_system: false,
    permissions: ['entry.post', 'party.manage', 'ar.manage', 'ap.manage', 'cash.count', 'close.view'],
  },
  { id: 4, name: 'Viewer', is_system: false, permissions: ['report.view', 'analytics.view', 'close.view'] },
];
