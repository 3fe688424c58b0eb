import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { userDirectoryQuery } from '../../api/orders/orderHub';

/**
 * Stands once on a page that shows money beside the names of employees. When these can't be loaded, the page shows
 * numbers instead, and this says why.
 */
export function EmployeesFailure() {
  const { data, error, refetch } = useQuery(userDirectoryQuery());
  return <FailureAlert error={data ? null : error} onRetry={refetch} />;
}
