import { Refusal } from '../core/refusal';
import type { Member } from '../people';
import { type Permission, permissionsOf } from '../permissions';

/** Buying and counting both need to see what lies in the warehouses. */
export const SEE_STOCK: readonly Permission[] = ['feature.purchase', 'feature.adjust_stock'];

export const holds = (user: Member, permission: Permission): boolean =>
  permissionsOf(user.role).includes(permission);

/** For a right that depends on what is asked; what an endpoint always needs stands in its definition. */
export function need(user: Member, permission: Permission): void {
  if (!holds(user, permission)) {
    throw new Refusal(403, `You need the permission ${permission} for this.`, 'permission_denied');
  }
}
