import type { Entry } from '../../../api/books/entries';

/** Loans are created by other entries. They are settled instead of edited. */
export const isEditable = ({ status, etype }: Pick<Entry, 'status' | 'etype'>) =>
  status === 'posted' && etype !== 'loan_in' && etype !== 'loan_out';
