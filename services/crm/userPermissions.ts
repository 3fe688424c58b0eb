import { Refusal } from '../core/refusal';
import { employerOf, type Member } from '../people';
import { PERMISSIONS, type Permission } from '../permissions';
import { permissionOverrides, roles } from './staff/roles';

/** Permissions of the user's role, with the exceptions for this user. */
export function permissionsOf(user: Member): readonly Permission[] {
  const company = employerOf(user);
  const granted = company.get(roles).find(({ code }) => code === user.role)?.granted;
  const own = company.get(permissionOverrides).get(user.user_id);
  return PERMISSIONS.filter((code) => own?.get(code) ?? granted?.has(code));
}

export const userHasPermission = (user: Member, permission: Permission): boolean =>
  permissionsOf(user).includes(permission);

/** For permissions that depend on the request. Those that an endpoint always needs belong in its `permission`. */
export function requirePermission(user: Member, permission: Permission): void {
  if (!userHasPermission(user, permission)) {
    throw new Refusal(403, `You need the permission ${permission} for this.`, 'permission_denied');
  }
}
