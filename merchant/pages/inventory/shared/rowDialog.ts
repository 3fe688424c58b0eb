/** What can be done with a row of the stock list. */
export type RowDialogKind = 'adjust' | 'reorder' | 'transfer';
