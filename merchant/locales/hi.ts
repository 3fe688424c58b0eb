/** What this language lacks shows in English. */
export default {
  header: { createOrder: 'नया ऑर्डर' },
  common: { cancel: 'रद्द करें', save: 'सहेजें', retry: 'फिर कोशिश करें' },
  nav: { logout: 'लॉग आउट' },
};
