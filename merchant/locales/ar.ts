/** What this language lacks shows in English. */
export default {
  header: { createOrder: 'إنشاء طلب' },
  common: { cancel: 'إلغاء', save: 'حفظ', retry: 'إعادة المحاولة' },
  nav: { logout: 'تسجيل الخروج' },
};
