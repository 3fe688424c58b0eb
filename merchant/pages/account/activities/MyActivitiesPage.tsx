import { ComingSoon } from '../../../shared/ComingSoon';

export default function MyActivitiesPage() {
  return <ComingSoon titleKey="myActivities.title" />;
}
