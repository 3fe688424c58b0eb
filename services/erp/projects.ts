import { notFound } from '../core/refusal';
import { type Store, table } from '../core/store';
import type { Money } from './money';

export interface Project {
  id: number;
  name: string;
  note: string | null;
  status: 'active' | 'paused' | 'closed';
  estimated_total_cost: Money | null;
  contract_value: Money | null;
}

/** A rule for allocating expenses to projects. `ratios` are "1" for each, or percentages with four decimals. */
export interface AllocationRule {
  id: number;
  name: string;
  method: 'equal' | 'ratio';
  ratios: Record<string, string>;
  active: boolean;
}

/** A company's projects, by id. Ids are unique within the tenant, so the company isn't needed to find one. */
export const projects = table(() => new Map<number, Project>());
export const allocationRules = table((): AllocationRule[] => []);

export function addProject(books: Store, fields: Partial<Project> & Pick<Project, 'name'>): Project {
  const project: Project = {
    id: (books.platform ?? books).next('project'),
    note: null,
    status: 'active',
    estimated_total_cost: null,
    contract_value: null,
    ...fields,
  };
  books.get(projects).set(project.id, project);
  return project;
}

export function projectOf(books: Store, id: number): Project {
  const project = books.get(projects).get(id);
  if (!project) throw notFound('Project');
  return project;
}
