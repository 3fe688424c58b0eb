import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenNotNull } from '../../../common/office/calls/query';
import type { MenuVisibilityRow } from '../../frame/session';
import { del, get, put } from '../request';
import { settingsKeys } from './settingsKeys';

/** Which menu entries a company or one of its roles sees, and in which order. */

interface MenuRows {
  items: MenuVisibilityRow[];
}

/** Null for the whole company. */
interface InScope {
  role_id: number | null;
}

export const listMenuSettings = () => get<MenuRows>('/api/v1/menu/');
export const menuSettingsQuery = () =>
  queryOptions({ queryKey: settingsKeys.menu(), queryFn: listMenuSettings });

export const clearMenuOverride = (menuKey: string, roleId?: number) =>
  del(`/api/v1/menu/${encodeURIComponent(menuKey)}/${buildQuery({ role_id: whenNotNull(roleId) })}`);

/** The sidebar has a query of its own. */
const invalidates = () => [settingsKeys.menu(), ['me', 'menu']];

export const menuChanges = {
  setVisibility: defineChange({
    send: (change: InScope & { keys: string[]; visible: boolean }) => put('/api/v1/menu/bulk/', change),
    invalidates,
    retry: 'idempotent',
  }),
  /** Removes the role's own settings, so that the company's apply again. */
  useGlobal: defineChange({
    send: ({ keys, role_id }: { keys: readonly string[]; role_id: number }) =>
      Promise.all(keys.map((key) => clearMenuOverride(key, role_id))),
    invalidates,
    retry: 'idempotent',
  }),
  setPositions: defineChange({
    send: (order: InScope & { ordered_keys: string[] }) => put<MenuRows>('/api/v1/menu/positions/', order),
    invalidates,
    retry: 'idempotent',
  }),
};
