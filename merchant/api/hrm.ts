import { del, get, patch, post, put } from './request';

/** Roles and staff records. */

export interface HrmRole {
  id: number;
  code: string;
  name_bn: string;
  /** The service's own; it can be neither renamed nor deleted. */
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

export interface StaffMember {
  user_id: number;
  full_name: string;
  email: string;
  role: string;
  status: string;
  display_status?: string;
  invite_status?: string;
  has_pending_invite?: boolean;
  active?: boolean;
  avatar_url?: string | null;
  locked_until?: string | null;
  emp_code?: string | null;
  department?: string | null;
  designation?: string | null;
  joining_date?: string | null;
  manager_user_id?: number | null;
  /** Null for the office hours. */
  shift_id?: number | null;
}

interface StaffChanges {
  full_name: string;
  emp_code?: string;
  department?: string;
  designation?: string;
  joining_date?: string;
  manager_user_id: number | null;
  shift_id: number | null;
  role: string;
}

const rolePath = (role: string) => `/api/v1/hrm/roles/${encodeURIComponent(role)}/`;
const userPath = (id: number) => `/api/v1/hrm/users/${id}/`;

export const listHrmRoles = () => get<HrmRole[]>('/api/v1/hrm/roles/');
export const createHrmRole = (role: { code: string; name_bn: string }) =>
  post<HrmRole>('/api/v1/hrm/roles/', role);
export const renameHrmRole = (role: string, nameBn: string) => patch(rolePath(role), { name_bn: nameBn });
export const deleteHrmRole = (role: string) => del(rolePath(role));
export const listHrmPermissions = () => get<HrmPermission[]>('/api/v1/hrm/permissions/');
export const getHrmRolePermissions = (role: string) =>
  get<{ permissions: RolePermissionEntry[] }>(`${rolePath(role)}permissions/`);
export const setRolePermission = (role: string, entry: RolePermissionEntry) =>
  put(`${rolePath(role)}permissions/`, entry);

export const listHrmUsers = () => get<{ items: StaffMember[] }>('/api/v1/hrm/users/');
export const updateHrmUser = (id: number, changes: StaffChanges) => patch(userPath(id), changes);
export const listPermissionOverrides = (userId: number) =>
  get<{ overrides: RolePermissionEntry[] }>(`${userPath(userId)}permission-overrides/`);
export const setPermissionOverride = (userId: number, entry: RolePermissionEntry) =>
  put(`${userPath(userId)}permission-overrides/`, entry);
/** From then on the role decides again. */
export const clearPermissionOverride = (userId: number, code: string) =>
  del(`${userPath(userId)}permission-overrides/?permission_code=${encodeURIComponent(code)}`);

export const hrmKeys = {
  all: ['hrm'],
  roles: () => ['hrm', 'roles'],
  permissions: () => ['hrm', 'permissions'],
  rolePermissions: (role: string) => ['hrm', 'role-permissions', role],
  users: () => ['hrm', 'users'],
  userOverrides: (userId: number) => ['hrm', 'user-overrides', userId],
};
