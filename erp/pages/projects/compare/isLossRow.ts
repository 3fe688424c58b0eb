import type { ProjectComparison } from '../../../api/books/reports';

type Row = Pick<ProjectComparison['projects'][number], 'is_loss' | 'profit'>;

/** Uses the service's flag. If it is missing, checks for a negative profit. */
export const isLossRow = ({ is_loss, profit }: Row): boolean =>
  typeof is_loss === 'boolean' ? is_loss : /^-(?=.*[1-9])\d+(\.\d+)?$/.test(String(profit).trim());
