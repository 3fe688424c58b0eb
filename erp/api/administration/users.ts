/*
 * Reads and changes users, their roles and their posting limits. The read functions build a path
 * and hand it to `get`; `userQueries` puts them under cache keys, and the changes in `userChanges`
 * name those keys by their first part. Each change pairs a `send` function with a retry rule,
 * which is either a word or a lookup in the user list that shows whether an earlier attempt got
 * through. Profile and limit edits take the server's current state into account, so they are
 * worked out at sending time, not when the form is opened.
 */
import { queryOptions } from '@tanstack/react-query';
import { goneFrom } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import { always } from '../../../common/office/calls/query';
import { changedFields } from '../changedFields';
import { companyQueryString, withCompanyId } from '../company';
import { del, get, patch, post } from '../request';

/** The users of the business, their roles in its companies, and the categories and projects they may post to. */

export interface UserRole {
  /**
   * The company in which the role applies. One user's list mixes companies, so filter it with
   * `userRolesInCompany` before showing it.
   */
  company_id: number;
  role_id: number;
  role_name: string;
  is_system: boolean;
}
export interface User {
  id: number;
  full_name: string;
  /**
   * A user without an address never matches in `findByEmail`.
   */
  email: string | null;
  phone: string | null;
  /** `invited` has not signed in yet. */
  status: 'active' | 'invited' | 'disabled';
  is_owner: boolean;
  /** In all companies. */
  roles: UserRole[];
}
export interface Role {
  id: number;
  name: string;
}

/** A platform account that doesn't belong to the business yet. */
export interface AccountSearchResult {
  /**
   * Tells an account from a `User`, in which `source` is optional.
   */
  source: 'account';
  account_id: number;
  full_name: string;
  email: string | null;
  phone: string | null;
}
/**
 * On the user side `source` may be any string, so comparing it with `'account'` would not rule out
 * `User` for the compiler. That is why `isAccountResult` is a type guard.
 */
export type UserSearchResult = AccountSearchResult | (User & { source?: string });
export const isAccountResult = (result: UserSearchResult): result is AccountSearchResult =>
  result.source === 'account';

/** Responds with 403 to users who may not manage users. */
export const listUsers = () => get<User[]>(`/users/${companyQueryString()}`);
export const searchUsers = (q: string) =>
  get<UserSearchResult[]>(`/users/search${companyQueryString({ q })}`);
export const listRoles = () => get<Role[]>('/users/roles');
const userQuery = (userId: number) => companyQueryString({ user_id: always(userId) });
/** An empty list means all. */
export const getUserCategoryLocks = (userId: number) =>
  get<{ category_ids: number[] }>(`/users/category-locks${userQuery(userId)}`).then(
    ({ category_ids }) => category_ids,
  );
export const getUserProjectLocks = (userId: number) =>
  get<{ project_ids: number[] }>(`/users/project-locks${userQuery(userId)}`).then(
    ({ project_ids }) => project_ids,
  );

export const userQueries = {
  // With retry off, a 403 reaches the screen after one request instead of after repeated attempts.
  list: () => queryOptions({ queryKey: ['users'], queryFn: listUsers, retry: false }),
  search: (text: string) => {
    // The trimmed text is both the cache key and the search, so `an` and ` an ` share one result.
    // One letter, or ` a `, which trims to one, leaves the query disabled.
    const q = text.trim();
    return queryOptions({
      queryKey: ['users-search', q],
      queryFn: () => searchUsers(q),
      enabled: q.length >= 2,
    });
  },
  roles: () => queryOptions({ queryKey: ['roles'], queryFn: listRoles }),
  categoryLocks: (userId: number) =>
    queryOptions({ queryKey: ['category-locks', userId], queryFn: () => getUserCategoryLocks(userId) }),
  projectLocks: (userId: number) =>
    queryOptions({ queryKey: ['project-locks', userId], queryFn: () => getUserProjectLocks(userId) }),
};

/**
 * The receiver is either a user, by `user_id`, or an account, by `account_id`. An account needs
 * its name and phone sent along, while the e-mail may be left out.
 */
type RoleGrant = { role_id: number } & (
  | { user_id: number }
  | { account_id: number; email?: string; full_name: string; phone: string | null }
);
interface UserEdit extends Edit<Pick<User, 'full_name' | 'email' | 'phone'>> {
  /** The current user's own password, required to change the e-mail. */
  password?: string;
}

/**
 * `opened` is the list as it was loaded and `edited` the list as the user left it. Both are
 * needed, because only the two together show what the user changed.
 */
interface LimitEdit {
  user_id: number;
  opened: readonly number[];
  edited: readonly number[];
}
/**
 * The lists are wrapped as records with one field to fit `mergeEdit`, and `.ids` unwraps the
 * result. All three have the same type, so the compiler won't notice if they are swapped.
 */
const mergeIds = (opened: readonly number[], edited: readonly number[], current: readonly number[]) =>
  mergeEdit({ ids: opened }, { ids: edited }, { ids: current }).ids;

/**
 * Ignores case, and trims the searched address but not the stored ones. If the list can't be read,
 * this rejects, so a failed lookup isn't mistaken for an unknown address.
 */
const findByEmail = async (email: string) =>
  (await listUsers()).find((user) => user.email?.toLowerCase() === email.trim().toLowerCase());

/**
 * The search key comes without its text. TanStack Query matches keys by prefix by default, so it
 * stands for the searches for all texts.
 */
const touchedByUser = () => [['users'], ['users-search']];

export const userChanges = {
  inviteUser: defineChange({
    send: (user: { full_name: string; email: string; role_id: number; password: string }): Promise<unknown> =>
      post('/users/invite', withCompanyId(user)),
    invalidates: touchedByUser,
    // A user who existed before wasn't created by this invitation.
    retry: {
      // Notes as 1 or 0 whether the address was already taken. After 0, a user found under it
      // counts as the result of the earlier attempt; after 1, `find` gives `undefined` without
      // reading the list.
      before: async ({ email }) => ((await findByEmail(email)) ? 1 : 0),
      find: async ({ email }, existedBefore) => (existedBefore ? undefined : findByEmail(email)),
    },
  }),
  assignRole: defineChange({
    send: (grant: RoleGrant): Promise<unknown> => post('/users/roles/assign', withCompanyId(grant)),
    invalidates: touchedByUser,
    retry: 'idempotent',
  }),
  /** Without `role_id`, the user is removed from the company. */
  unassignRole: defineChange({
    send: (role: { user_id: number; role_id?: number }): Promise<unknown> =>
      post('/users/roles/unassign', withCompanyId(role)),
    invalidates: touchedByUser,
    retry: 'idempotent',
  }),
  setUserStatus: defineChange({
    // The type leaves out `invited`, so a user can only be switched between active and disabled.
    send: ({ id, status }: { id: number; status: 'active' | 'disabled' }) =>
      patch<User>(`/users/${id}`, withCompanyId({ status })),
    invalidates: touchedByUser,
    retry: 'idempotent',
  }),
  updateUser: defineChange({
    // `id` and `password` are split off so that only the profile edit is compared with the stored
    // user.
    async send({ id, password, ...edit }: UserEdit): Promise<unknown> {
      const changed = await changedFields(edit, async () => (await listUsers()).find((one) => one.id === id));
      // An empty or absent password adds no field, because spreading `''` or `undefined` into an
      // object adds nothing.
      return patch(`/users/${id}`, withCompanyId({ ...changed, ...(password && { password }) }));
    },
    invalidates: touchedByUser,
    retry: 'idempotent',
  }),
  deleteUser: defineChange({
    // The company goes into the query string here, as the request has no body to carry it.
    send: (id: number): Promise<unknown> => del(`/users/${id}${companyQueryString()}`),
    invalidates: touchedByUser,
    retry: goneFrom(listUsers, (user, id) => user.id === id),
  }),
  setUserPassword: defineChange({
    send: ({ id, password }: { id: number; password: string }): Promise<unknown> =>
      post(`/users/${id}/set-password`, withCompanyId({ password })),
    // None of the queries above holds a password, so nothing has to be read again.
    invalidates: () => [],
    retry: 'idempotent',
  }),
  setUserCategoryLocks: defineChange({
    async send({ user_id, opened, edited }: LimitEdit): Promise<unknown> {
      // The request carries the whole list, so the edit is first merged with what the server holds
      // now. If the merged list is empty, the user may post to all categories.
      const category_ids = mergeIds(opened, edited, await getUserCategoryLocks(user_id));
      return post('/users/category-locks', withCompanyId({ user_id, category_ids }));
    },
    invalidates: ({ user_id }) => [['category-locks', user_id]],
    retry: 'idempotent',
  }),
  setUserProjectLocks: defineChange({
    async send({ user_id, opened, edited }: LimitEdit): Promise<unknown> {
      // Read afresh on each call, so a repeated call merges the same edit into the latest list.
      const project_ids = mergeIds(opened, edited, await getUserProjectLocks(user_id));
      return post('/users/project-locks', withCompanyId({ user_id, project_ids }));
    },
    invalidates: ({ user_id }) => [['project-locks', user_id]],
    retry: 'idempotent',
  }),
};

/**
 * Gives a list, as a user may hold more than one role in a company; it is empty if there is none.
 */
export const userRolesInCompany = ({ roles }: User, companyId: number) =>
  roles.filter(({ company_id }) => company_id === companyId);
/** Unique key of a search result. */
export const userRowKey = (result: UserSearchResult) =>
  isAccountResult(result) ? `acc-${result.account_id}` : `u-${result.id}`;
