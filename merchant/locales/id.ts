/** What this language lacks shows in English. */
export default {
  header: { createOrder: 'Buat pesanan' },
  common: { cancel: 'Batal', save: 'Simpan', retry: 'Coba lagi' },
  nav: { logout: 'Keluar' },
};
