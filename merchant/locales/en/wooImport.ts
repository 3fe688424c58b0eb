export default {
  title: 'Store import errors',
  subtitle:
    'Orders held because a WooCommerce SKU is not mapped to a CRM product (or phone was missing). Fix the catalog SKU, then retry.',
  fixHint:
    'Create or edit a CRM product whose SKU exactly matches the WooCommerce line SKU, then click Retry.',
  wcOrder: 'WC order',
  when: 'Time',
  reason: 'Reason',
  missingSkus: 'Missing SKUs',
  status: 'Status',
  actions: 'Actions',
  fixProducts: 'Products',
  retry: 'Retry import',
  retryOk: 'Imported as order #{{orderId}}',
  retryHeld: 'Still held — check missing SKUs',
  retryGone: 'The order is not held any more: it was imported, or a colleague dismissed it.',
  dismiss: 'Dismiss',
  dismissedOk: 'Import error dismissed',
  empty: 'No open import errors.',
  backToStores: 'Back to WooCommerce stores',
};
