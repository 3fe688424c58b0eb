/** Permissions that ERP endpoints require. */
export const RIGHTS = [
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

export type Right = (typeof RIGHTS)[number];

export interface Role {
  id: number;
  name: string;
  is_system: boolean;
  rights: readonly Right[];
}

const managerLacks: Right[] = ['user.manage', 'company.manage', 'api_key.manage', 'webhook.manage'];

export const ROLES: readonly Role[] = [
  { id: 1, name: 'Owner', is_system: true, rights: RIGHTS },
  {
    id: 2,
    name: 'Manager',
    is_system: true,
    rights: RIGHTS.filter((right) => !managerLacks.includes(right)),
  },
  {
    id: 3,
    name: 'Accountant',
    is_system: false,
    rights: ['entry.post', 'party.manage', 'ar.manage', 'ap.manage', 'cash.count', 'close.view'],
  },
  { id: 4, name: 'Viewer', is_system: false, rights: ['report.view', 'analytics.view', 'close.view'] },
];
