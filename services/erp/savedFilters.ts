import { table } from '../core/store';

export interface SavedFilter {
  id: number;
  /** Id of the person: filters aren't shared. */
  owner: number;
  screen: string;
  name: string;
  is_default: boolean;
  params: Record<string, unknown>;
}

export const savedFilters = table((): SavedFilter[] => []);
