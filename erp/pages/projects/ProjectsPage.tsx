import { ComingSoon } from '../../shared/ComingSoon';

export default function ProjectsPage() {
  return <ComingSoon title="nav.projects" />;
}
