import { useQuery } from '@tanstack/react-query';
import { offered } from '../../../common/office/form/offered';
import { projectLabel, projectQueries } from '../../api/books/projects';
import { IdSelect, type IdSelectProps } from './IdSelect';

export function ProjectSelect(select: IdSelectProps) {
  const projects = useQuery(projectQueries.list());
  const choices = (projects.data ?? [])
    .filter(({ id, status }) => id === select.value || status !== 'closed')
    .map((project) => ({ id: project.id, label: projectLabel(project) }));
  return <IdSelect {...select} {...offered(projects, select.error).field} choices={choices} />;
}
