import type { Entry } from '../../../api/books/entries';

/** Loans come out of other entries and are settled, not edited. */
export const isEditable = ({ status, etype }: Pick<Entry, 'status' | 'etype'>) =>
  status === 'posted' && etype !== 'loan_in' && etype !== 'loan_out';
