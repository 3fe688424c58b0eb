export default {
  title: 'Track your orders',
  loading: 'Loading…',
  notFoundTitle: 'Link not found',
  notFoundMessage: 'This tracking link is invalid or has expired.',
  phoneMasked: 'Phone: {{phone}}',
  noOrders: 'No orders found for this contact.',
  placedAt: 'Placed on {{date}}',
  items: 'Items',
  shipments: 'Shipments',
  awbLabel: 'AWB {{awb}} via {{courier}}',
  downloadBanner: {
    title: 'Get the Brimvale app',
    subtitle: 'Track your orders faster with the app',
    android: 'Download for Android',
    iosIpa: 'Download .ipa (advanced)',
    iosPwa: 'Add to Home Screen (iPhone)',
  },
};
