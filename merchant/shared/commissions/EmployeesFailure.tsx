import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { userDirectoryQuery } from '../../api/orders/orderHub';

/** The error if employees' names can't be loaded and tables show ids instead. Used once on pages with commissions. */
export function EmployeesFailure() {
  const { data, error, refetch } = useQuery(userDirectoryQuery());
  return <FailureAlert error={data ? null : error} onRetry={refetch} />;
}
