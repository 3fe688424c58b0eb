/** What this language lacks shows in English. */
export default {
  header: { createOrder: '新建订单' },
  common: { cancel: '取消', save: '保存', retry: '重试' },
  nav: { logout: '退出登录' },
};
