import { queryOptions } from '@tanstack/react-query';
import { newestOf, newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import { containsValues } from '../../../common/values/containsValues';
import { useAuthStore } from '../../frame/session';
import { ME_KEY, uploadAvatar } from '../account';
import { get, patch, post } from '../request';

/** Members of staff: their profiles, invitations and accounts. */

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
  /** Null for the regular office hours. */
  shift_id?: number | null;
}

export type StaffStatus = 'pending' | 'suspended' | 'inactive' | 'active';

/** Several fields contain a status; the first non-empty one counts. */
export function staffStatus(member: Partial<StaffMember>): StaffStatus {
  const word = member.display_status || member.invite_status || member.status;
  if (word === 'pending' || member.has_pending_invite) return 'pending';
  if (word === 'suspended') return 'suspended';
  return word === 'inactive' || member.active === false ? 'inactive' : 'active';
}

/** Omitted fields are left unchanged. */
interface StaffDetails {
  full_name: string;
  emp_code?: string;
  department?: string;
  designation?: string;
  joining_date?: string;
  manager_user_id: number | null;
  shift_id: number | null;
  role: string;
}

/** The editable fields. The ids of manager and shift are strings, empty for none. */
export interface StaffValues {
  full_name: string;
  emp_code: string;
  department: string;
  designation: string;
  joining_date: string;
  manager_user_id: string;
  shift_id: string;
  role: string;
}

const DATE_LENGTH = 10;

export const staffValues = (member: StaffMember): StaffValues => ({
  full_name: member.full_name,
  emp_code: member.emp_code ?? '',
  department: member.department ?? '',
  designation: member.designation ?? '',
  joining_date: (member.joining_date ?? '').slice(0, DATE_LENGTH),
  manager_user_id: String(member.manager_user_id ?? ''),
  shift_id: String(member.shift_id ?? ''),
  role: member.role,
});

/** Emptied texts are omitted, and so left unchanged. */
export function staffDetails(values: StaffValues, stored: StaffValues): StaffDetails {
  const texts = ['emp_code', 'department', 'designation', 'joining_date'] as const;
  const filled = texts.map((name) => [name, values[name].trim()]).filter(([, text]) => text);
  const idOf = (text: string) => (text ? Number(text) : null);
  return {
    full_name: values.full_name.trim() || stored.full_name,
    ...(Object.fromEntries(filled) as Partial<Record<(typeof texts)[number], string>>),
    manager_user_id: idOf(values.manager_user_id),
    shift_id: idOf(values.shift_id),
    role: values.role || stored.role,
  };
}

export interface AccountSearchResult {
  account_id: number;
  full_name: string;
  email: string;
  phone: string;
}

interface NewMember {
  email: string;
  full_name: string;
  role: string;
}

export type LifecycleAction = 'reactivate' | 'deactivate' | 'suspend' | 'unlock';

const userPath = (id: number) => `/api/v1/auth/users/${id}/`;

export const listHrmUsers = () => get<{ items: StaffMember[] }>('/api/v1/hrm/users/');
export const searchAccounts = (q: string) =>
  get<{ results: AccountSearchResult[] }>(
    `/api/v1/auth/users/search-accounts/?${new URLSearchParams({ q })}`,
  );

export const staffQueries = {
  all: () => queryOptions({ queryKey: ['hrm', 'users'], queryFn: listHrmUsers }),
  /** All accounts of the platform, not only those of the company. */
  accounts: (text: string) =>
    queryOptions({
      queryKey: ['account-search', text],
      queryFn: () => searchAccounts(text),
      enabled: text.length >= 2,
    }),
};

/** Other pages offer users from the directory. */
const invalidates = () => [['hrm', 'users'], ['userDirectory']];
/** The header shows the signed-in user's own record. */
const staffQueryKeys = ({ id }: { id: number }) =>
  id === useAuthStore.getState().claims?.user_id ? [...invalidates(), ME_KEY] : invalidates();

async function memberBy(matches: (member: StaffMember) => boolean) {
  return (await listHrmUsers()).items.find(matches);
}
const listMembers = async () =>
  (await listHrmUsers()).items.map((member) => ({
    ...member,
    id: member.user_id,
    email: member.email.toLowerCase(),
  }));
/** Only looks for members who were added after the first request. */
const addedMember = newIn(
  (_: NewMember) => listMembers(),
  ({ id: _, ...member }, { email, ...sent }) =>
    containsValues(member, { ...sent, email: email.toLowerCase() }),
);

export const staffChanges = {
  update: defineChange({
    async send({ id, opened, edited }: Edit<StaffValues>) {
      const member = await memberBy((one) => one.user_id === id);
      const now = member ? staffValues(member) : opened;
      return patch(`/api/v1/hrm/users/${id}/`, staffDetails(mergeEdit(opened, edited, now), now));
    },
    invalidates: staffQueryKeys,
    retry: 'idempotent',
  }),
  uploadPhoto: defineChange({
    send: ({ file, id }: { file: File; id: number }) => uploadAvatar(file, id),
    invalidates: staffQueryKeys,
    retry: 'idempotent',
  }),

  invite: defineChange({
    send: (member: NewMember): Promise<unknown> => post('/api/v1/auth/invites/', member),
    invalidates,
    retry: addedMember,
  }),
  resendInvite: defineChange({
    send: (id: number) => post(`/api/v1/auth/invites/${id}/resend/`, {}),
    invalidates,
    retry: 'byHand',
  }),
  createDirect: defineChange({
    send: (member: NewMember & { send_invite: boolean; account_id?: number }): Promise<unknown> =>
      post('/api/v1/auth/users/direct-create/', member),
    invalidates,
    retry: addedMember,
  }),
  bulkInvite: defineChange({
    send: (csvText: string) =>
      post<{ created_count: number; error_count: number }>('/api/v1/auth/invites/bulk/', {
        csv_text: csvText,
      }),
    invalidates,
    // If the list was already processed, sending it again would report every line as failed.
    retry: {
      before: async () => newestOf(await listMembers()),
      async find(csvText, newest) {
        const named = new Set(csvText.toLowerCase().match(/[^\s,;"]+@[^\s,;"]+/g));
        const invited = (await listMembers()).filter(({ id, email }) => id > newest && named.has(email));
        if (invited.length === 0) return undefined;
        const [, ...people] = csvText.split('\n').filter((line) => /[^\s,;"]/.test(line));
        return { created_count: invited.length, error_count: people.length - invited.length };
      },
    },
  }),

  lifecycle: defineChange({
    send: ({ id, action }: { id: number; action: LifecycleAction }) =>
      post(`${userPath(id)}lifecycle/`, { action }),
    invalidates,
    retry: 'idempotent',
  }),
  transferOwnership: defineChange({
    send: (id: number): Promise<unknown> =>
      post('/api/v1/auth/ownership/transfer/', { target_user_id: id, confirm: true }),
    invalidates,
    // A former owner can't repeat the transfer, so the new owner is looked up instead.
    retry: (id) => memberBy((member) => member.user_id === id && member.role === 'owner'),
  }),
  changeEmail: defineChange({
    send: ({ id, ...change }: { id: number; new_email: string; actor_password: string }) =>
      post<{ email: string }>(`${userPath(id)}email/`, change),
    invalidates: staffQueryKeys,
    retry: ({ id, new_email }) =>
      memberBy((member) => member.user_id === id && member.email.toLowerCase() === new_email.toLowerCase()),
  }),
  sendPasswordReset: defineChange({
    send: (id: number) => post<{ email_sent: boolean }>(`${userPath(id)}password-reset/`, {}),
    invalidates,
    retry: 'byHand',
  }),
  setPassword: defineChange({
    send: ({ id, ...change }: { id: number; new_password: string; actor_password: string }) =>
      post(`${userPath(id)}set-password/`, change),
    invalidates: () => [],
    retry: 'idempotent',
  }),
};
