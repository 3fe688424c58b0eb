import type { HrmRole } from '../../../api/staff/roles';

/** Names of roles, and which of them a user may see. */

/** A code as words: `sales_lead` reads "Sales lead". */
export function humanizeCode(code: string): string {
  const words = code.replaceAll('_', ' ').trim();
  return words.charAt(0).toUpperCase() + words.slice(1);
}

export function roleLabel(code: string, roles: readonly HrmRole[], language = 'en'): string {
  const name = language === 'en' ? '' : roles.find((role) => role.code === code)?.name_bn;
  return name || humanizeCode(code);
}

/** A company's own roles have the same name in all languages. */
export function roleCardName({ code, name_bn, is_system }: HrmRole, language: string): string {
  if (!is_system && name_bn) return name_bn;
  return language === 'en' ? humanizeCode(code) : name_bn || code;
}

export const ROLE_COLORS: Readonly<Record<string, string>> = {
  founder: 'violet',
  owner: 'grape',
  admin: 'blue',
};
export const roleColor = (code: string) => ROLE_COLORS[code] ?? 'gray';

/** These roles can't be assigned, removed or deactivated here. */
export const isProtectedRole = (code: string) => code === 'owner' || code === 'founder';

/** Only founders see the role of the platform's own staff. */
export const visibleRoles = (roles: readonly HrmRole[], myRole: string | undefined) =>
  roles.filter(({ code }) => code !== 'founder' || myRole === 'founder');

export type RoleChoices = readonly { value: string; label: string }[];

const UNTIL_LOADED = [
  { value: 'owner', label: 'Owner' },
  { value: 'admin', label: 'Admin' },
  { value: 'user', label: 'User' },
];

export function roleChoices(
  roles: readonly HrmRole[] | undefined,
  myRole: string | undefined,
  language: string,
): RoleChoices {
  if (!roles) return UNTIL_LOADED;
  return visibleRoles(roles, myRole).map(({ code }) => ({
    value: code,
    label: roleLabel(code, roles, language),
  }));
}
