import { table } from '../core/store';

export interface SavedFilter {
  id: number;
  /** Everybody has filters of their own. */
  owner: number;
  screen: string;
  name: string;
  is_default: boolean;
  params: Record<string, unknown>;
}

export const savedFilters = table((): SavedFilter[] => []);
