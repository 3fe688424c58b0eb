/** What this language lacks shows in English. */
export default {
  header: { createOrder: 'অর্ডার তৈরি' },
  common: { cancel: 'বাতিল', save: 'সেভ', retry: 'আবার চেষ্টা করুন' },
  nav: { logout: 'লগ আউট' },
};
