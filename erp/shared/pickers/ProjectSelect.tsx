import { useQuery } from '@tanstack/react-query';
import { projectLabel, projectQueries } from '../../api/books/projects';
import { IdSelect, type IdSelectProps } from './IdSelect';
import { pickerState } from './pickerState';

/** A project that is not closed. */
export function ProjectSelect(select: IdSelectProps) {
  const projects = useQuery(projectQueries.list());
  const choices = (projects.data ?? [])
    .filter(({ id, status }) => id === select.value || status !== 'closed')
    .map((project) => ({ id: project.id, label: projectLabel(project) }));
  return <IdSelect {...select} {...pickerState(projects, select.error)} choices={choices} />;
}
