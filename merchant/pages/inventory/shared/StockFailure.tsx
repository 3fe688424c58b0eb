import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useInventoryText } from './useInventoryText';

/** Error message of a stock or purchasing request, in the user's language. */
export function StockFailure({ error, onRetry }: { error: unknown; onRetry?: () => unknown }) {
  const { errorText } = useInventoryText();
  return <FailureAlert error={error ? errorText(error) : null} onRetry={onRetry} />;
}
