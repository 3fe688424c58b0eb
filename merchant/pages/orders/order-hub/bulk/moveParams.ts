import type { BulkMoveParams } from '../../../../api/orders/orderJobs';

interface MoveChoice {
  column: string;
  /** Only with the column `incomplete`. */
  subbucket?: string;
  /** A day, or empty. */
  holdDate: string;
}

/** Request parameters for the selected move. */
export const moveParams = (
  workflow: string,
  { column, subbucket, holdDate }: MoveChoice,
): BulkMoveParams => ({
  to_workflow_code: workflow,
  to_column_key: column,
  ...(subbucket && { incomplete_subbucket: subbucket }),
  ...(column === 'hold' && holdDate && { hold_until: `${holdDate}T00:00:00` }),
});
