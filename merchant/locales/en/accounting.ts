export default {
  title: 'ACC Posting outbox',
  subtitle: 'ERP Posting API / local_ledger outbox (ACC mode-1/2 · F9). Display-only journal refs.',
  modeTitle: 'Posting mode',
  modeErp: 'Mode-1 — erp_sync_enabled=true: live HTTP to ERP Posting API.',
  modeLocal: 'Mode-2 — erp_sync_enabled=false: local_ledger only (no ERP HTTP).',
  notInBooks:
    'Nothing from this list reaches the books in the ERP. Enter these sales there yourself as long as this mode is on.',
  modeLabel: 'Active mode',
  readOnlyHint:
    'Journal entry id and doc_no are display-only from the backend audit trail. The UI never constructs posting payloads.',
  filterStatus: 'Delivery status',
  dispatch: 'Dispatch pending',
  dispatchHint:
    'Calls POST /accounting/postings/dispatch/ — retries failed deliveries via the existing worker.',
  noPermission: 'You need feature.expense to dispatch ACC postings.',
  lastDispatch: 'Last dispatch',
  dispatchSummary: 'posted {{posted}} · failed {{failed}} · skipped {{skipped}} · candidates {{candidates}}',
  loading: 'Loading outbox…',
  empty: 'No ACC outbox deliveries yet — deliver an order then dispatch.',
  order: 'Order',
  deliveryStatus: 'Status',
  attempts: 'Attempts',
  journalEntry: 'journal_entry_id',
  docNo: 'doc_no',
  postingMode: 'Posting mode',
  lastError: 'Last error',
};
