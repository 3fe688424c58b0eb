/** What this language lacks shows in English. */
export default {
  header: { createOrder: 'آرڈر بنائیں' },
  common: { cancel: 'منسوخ کریں', save: 'محفوظ کریں', retry: 'دوبارہ کوشش کریں' },
  nav: { logout: 'لاگ آؤٹ' },
};
