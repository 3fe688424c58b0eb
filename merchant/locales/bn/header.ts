export default {
  search: 'খুঁজুন',
  searchPlaceholder: 'অর্ডার খুঁজুন…',
  createOrder: 'অর্ডার তৈরি',
  noResults: 'কোনো অর্ডার পাওয়া যায়নি',
};
