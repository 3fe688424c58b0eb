import { notFound } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { PERMISSIONS, type Permission } from '../../permissions';

/** Roles of a company with their permissions, and exceptions for single members of staff. */

interface Role {
  id: number;
  code: string;
  name_bn: string;
  is_system: boolean;
  granted: Set<string>;
}

const SAMPLES: [
  id: number,
  code: string,
  name: string,
  isSystem: boolean,
  granted?: readonly Permission[],
][] = [
  [1, 'founder', 'ফাউন্ডার', true],
  [2, 'owner', 'মালিক', true],
  [3, 'admin', 'অ্যাডমিন', true],
  [6, 'user', 'ইউজার', true, ['feature.order_list', 'feature.notification']],
  [4, 'agent', 'অর্ডার এজেন্ট', false, ['feature.order_list', 'feature.new_order', 'feature.notification']],
  [
    5,
    'packer',
    'প্যাকিং',
    false,
    ['feature.order', 'feature.all_order_list', 'action.order.ship', 'action.order.scan_status_update'],
  ],
  [
    7,
    'telesales',
    'টেলিসেলস',
    false,
    [
      'feature.new_order',
      'feature.notification',
      'action.order.edit',
      'action.contact.view_upsell_status',
      'action.contact.view_tellysales_status',
      'action.tellysales.send_to_lead',
    ],
  ],
];

export const roles = table(() =>
  SAMPLES.map(
    ([id, code, name_bn, is_system, granted = PERMISSIONS]): Role => ({
      id,
      code,
      name_bn,
      is_system,
      granted: new Set<string>(granted),
    }),
  ),
);

/** Permissions that differ from the role's, by user id. */
export const permissionOverrides = table(() => new Map<number, Map<string, boolean>>());

export function roleByCode(company: Store, code = ''): Role {
  const role = company.get(roles).find((one) => one.code === code);
  if (!role) throw notFound('Role');
  return role;
}

export function roleById(company: Store, id: number): Role {
  const role = company.get(roles).find((one) => one.id === id);
  if (!role) throw notFound('Role');
  return role;
}
