export default {
  title: 'Badge setting',
  subtitle:
    'Per-product price badge on the catalog cards — every product shows Paid unless you mark it Free here.',
  backToAccount: 'Back to account',
  loading: 'Loading badge settings…',
  loadFailed: 'Could not load badge settings.',
  empty: 'No products found.',
  colProduct: 'Product',
  colType: 'Type',
  colBadge: 'Badge',
  disabled: 'Disabled',
  listing: {
    demo: 'Demo',
    coming: 'Coming soon',
  },
  typeBuiltin: 'Built-in',
  typeModule: 'Module',
  paid: 'Paid',
  free: 'Free',
  saved: 'Badge updated',
  saveFailed: 'Could not update the badge.',
};
