export default {
  search: 'Search',
  searchPlaceholder: 'Search orders…',
  createOrder: 'Create Order',
  noResults: 'No orders found',
};
