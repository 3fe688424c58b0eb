import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/FailureAlert';
import { userDirectoryQuery } from '../../api/orders/orderHub';

/** Once on a page that shows money beside names: without them it stands beside numbers, and somebody has to say why. */
export function EmployeesFailure() {
  const { data, error, refetch } = useQuery(userDirectoryQuery());
  return <FailureAlert error={data ? null : error} onRetry={refetch} />;
}
