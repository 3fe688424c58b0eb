/** What this language lacks shows in English. */
export default {
  header: { createOrder: 'Crear pedido' },
  common: { cancel: 'Cancelar', save: 'Guardar', retry: 'Reintentar' },
  nav: { logout: 'Cerrar sesión' },
};
