import { Refusal } from '../core/refusal';
import type { Member } from '../people';
import { permissionsOf } from '../permissions';

export const holds = (user: Member, permission: string): boolean =>
  permissionsOf(user.role).includes(permission);

export function need(user: Member, permission: string): void {
  if (!holds(user, permission)) {
    throw new Refusal(403, `You need the permission ${permission} for this.`, 'permission_denied');
  }
}
