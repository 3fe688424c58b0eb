import { queryOptions } from '@tanstack/react-query';
import { goneFrom, newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { always, buildQuery } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { del, get, patch, post, put } from '../request';

/** The roles of a company, what they may do, and the exceptions for single members of staff. */

export interface HrmRole {
  id: number;
  code: string;
  name_bn: string;
  /** Built in: can't be renamed or deleted. */
  is_system: boolean;
}

export interface HrmPermission {
  code: string;
  label_bn: string;
  category: string;
  module_code?: string | null;
}

export interface RolePermissionEntry {
  permission_code: string;
  allowed: boolean;
}

const rolePath = (role: string) => `/api/v1/hrm/roles/${encodeURIComponent(role)}/`;
const overridesPath = (userId: number) => `/api/v1/hrm/users/${userId}/permission-overrides/`;

export const listHrmRoles = () => get<HrmRole[]>('/api/v1/hrm/roles/');
export const listHrmPermissions = () => get<HrmPermission[]>('/api/v1/hrm/permissions/');
export const getHrmRolePermissions = (role: string) =>
  get<{ permissions: RolePermissionEntry[] }>(`${rolePath(role)}permissions/`);
export const listPermissionOverrides = (userId: number) =>
  get<{ overrides: RolePermissionEntry[] }>(overridesPath(userId));

const ROLES_KEY = ['hrm', 'roles'];
const grantsKey = (role: string) => ['hrm', 'role-permissions', role];
const overridesKey = (userId: number) => ['hrm', 'user-overrides', userId];

/** By permission code. A missing code is not granted by the role, or has no exception for the user. */
export type Grants = ReadonlyMap<string, boolean>;
const toGrants = (entries: readonly RolePermissionEntry[]): Grants =>
  new Map(entries.map(({ permission_code, allowed }) => [permission_code, allowed]));

export const roleQueries = {
  all: () => queryOptions({ queryKey: ROLES_KEY, queryFn: listHrmRoles }),
  permissions: () => queryOptions({ queryKey: ['hrm', 'permissions'], queryFn: listHrmPermissions }),
  grants: (role: string) =>
    queryOptions({
      queryKey: grantsKey(role),
      queryFn: () => getHrmRolePermissions(role),
      select: ({ permissions }) => toGrants(permissions),
    }),
  overrides: (userId: number) =>
    queryOptions({
      queryKey: overridesKey(userId),
      queryFn: () => listPermissionOverrides(userId),
      select: ({ overrides }) => toGrants(overrides),
    }),
};

/** The signed-in user's own permissions may change, too. */
const MY_RIGHTS = ['me', 'permissions'];

export const roleChanges = {
  create: defineChange({
    send: (role: { code: string; name_bn: string }) => post<HrmRole>('/api/v1/hrm/roles/', role),
    invalidates: () => [ROLES_KEY],
    retry: newIn(listHrmRoles, containsValues),
  }),
  rename: defineChange({
    send: ({ code, name_bn }: { code: string; name_bn: string }) => patch(rolePath(code), { name_bn }),
    invalidates: () => [ROLES_KEY],
    retry: 'idempotent',
  }),
  remove: defineChange({
    send: (code: string): Promise<unknown> => del(rolePath(code)),
    invalidates: () => [ROLES_KEY],
    retry: goneFrom(listHrmRoles, (role, code) => role.code === code),
  }),
  setPermission: defineChange({
    send: ({ role, ...entry }: RolePermissionEntry & { role: string }) =>
      put(`${rolePath(role)}permissions/`, entry),
    invalidates: ({ role }) => [grantsKey(role), MY_RIGHTS],
    retry: 'idempotent',
  }),
  /** Without `allowed` the exception is removed, and the role's permission applies. */
  setOverride: defineChange({
    send: ({
      userId,
      permission_code,
      allowed,
    }: {
      userId: number;
      permission_code: string;
      allowed: boolean | undefined;
    }): Promise<unknown> =>
      allowed === undefined
        ? del(`${overridesPath(userId)}${buildQuery({ permission_code: always(permission_code) })}`)
        : put(overridesPath(userId), { permission_code, allowed }),
    invalidates: ({ userId }) => [overridesKey(userId), MY_RIGHTS],
    retry: 'idempotent',
  }),
};
