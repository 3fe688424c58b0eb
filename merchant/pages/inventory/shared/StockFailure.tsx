import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useInventoryText } from './useInventoryText';

/** Why a stock or purchasing call failed, in the screen's language. */
export function StockFailure({ error, onRetry }: { error: unknown; onRetry?: () => unknown }) {
  const { err } = useInventoryText();
  return <FailureAlert error={error ? err(error) : null} onRetry={onRetry} />;
}
