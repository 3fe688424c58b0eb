/** What this language lacks shows in English. */
export default {
  header: { createOrder: 'ثبت سفارش' },
  common: { cancel: 'لغو', save: 'ذخیره', retry: 'تلاش دوباره' },
  nav: { logout: 'خروج' },
};
