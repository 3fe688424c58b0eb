import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../common/office/form/getChoices';
import { projectLabel, projectQueries } from '../../api/books/projects';
import { IdSelect, type IdSelectProps } from './IdSelect';

export function ProjectSelect(select: IdSelectProps) {
  const projects = useQuery(projectQueries.list());
  const choices = (projects.data ?? [])
    .filter(({ id, status }) => id === select.value || status !== 'closed')
    .map((project) => ({ id: project.id, label: projectLabel(project) }));
  return <IdSelect {...select} {...getChoices(projects, select.error).field} choices={choices} />;
}
