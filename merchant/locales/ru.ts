/** What this language lacks shows in English. */
export default {
  header: { createOrder: 'Создать заказ' },
  common: { cancel: 'Отмена', save: 'Сохранить', retry: 'Повторить' },
  nav: { logout: 'Выйти' },
};
