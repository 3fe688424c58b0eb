import { type User, userRolesInCompany } from '../../api/administration/users';

/** Whether the user owns the business, or has the system role "Owner" in this company. */
export const isCompanyOwner = (user: User, companyId: number): boolean =>
  user.is_owner ||
  userRolesInCompany(user, companyId).some(({ is_system, role_name }) => is_system && role_name === 'Owner');

/** The first letters of two names, or two letters of a single one. */
export function userInitials(name: string | null | undefined): string {
  const [first = '', second] = (name ?? '').trim().split(/\s+/);
  const [one = '', two = ''] = first;
  return (one + (second ? ([...second][0] ?? '') : two)).toUpperCase() || '?';
}

export const shownName = ({ full_name, email }: Pick<User, 'full_name' | 'email'>) =>
  full_name || email || '—';
