import { type StaffMember, type StaffStatus, staffStatus } from '../../../../api/staff/staff';
import { isProtectedRole } from '../roleNames';

/** Filters for the staff list, and the allowed actions for each user. */

export const STATUS_COLORS: Readonly<Record<StaffStatus, string>> = {
  active: 'teal',
  inactive: 'gray',
  suspended: 'orange',
  pending: 'yellow',
};

/** Initials for users without a photo. */
export function staffInitials({ full_name, email }: Pick<StaffMember, 'full_name' | 'email'>): string {
  const [first = '?', second] = (full_name.trim() || email).split(/\s+/).filter(Boolean);
  return (second ? `${[...first][0]}${[...second][0]}` : [...first].slice(0, 2).join('')).toUpperCase();
}

/** The part after the last dot needs at least two characters. */
export const isEmail = (text: string) => /^[^\s@]+@[^\s@]+\.[^\s@]{2,}$/.test(text.trim());

export interface StaffFilter {
  search: string;
  role: string;
  status: string;
}

export function filterStaff(staff: readonly StaffMember[], { search, role, status }: StaffFilter) {
  const text = search.trim().toLowerCase();
  return staff.filter(
    (member) =>
      (!role || member.role === role) &&
      (!status || staffStatus(member) === status) &&
      [member.full_name, member.email, String(member.user_id)].some((part) =>
        (part ?? '').toLowerCase().includes(text),
      ),
  );
}

/** Whether the user may change the passwords and e-mail addresses of others. */
export const mayChangeLogins = (myRole: string | undefined) =>
  ['admin', 'owner', 'founder'].includes(myRole ?? '');

export type StaffAction =
  | 'view'
  | 'edit'
  | 'resendInvite'
  | 'sendPasswordReset'
  | 'reactivate'
  | 'deactivate'
  | 'suspend'
  | 'unlock'
  | 'transferOwnership'
  | 'hardDelete';

/** The allowed actions for a user, in the order of their buttons. */
export function staffActions(member: StaffMember, myRole: string | undefined): StaffAction[] {
  const status = staffStatus(member);
  const isActive = status === 'active';
  const isFree = !isProtectedRole(member.role);
  const offers: [StaffAction, boolean][] = [
    ['view', true],
    ['edit', status !== 'pending'],
    ['resendInvite', status === 'pending'],
    ['sendPasswordReset', isActive && mayChangeLogins(myRole)],
    ['reactivate', status === 'inactive' || status === 'suspended'],
    ['deactivate', isActive && isFree],
    ['suspend', isActive && isFree],
    ['unlock', Boolean(member.locked_until)],
    ['transferOwnership', isActive && isFree && isProtectedRole(myRole ?? '')],
    ['hardDelete', !isActive && isFree],
  ];
  return offers.filter(([, isOffered]) => isOffered).map(([action]) => action);
}
