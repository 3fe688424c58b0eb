export default {
  simple: 'Brimvale লাইট',
  dark: 'ব্রিম ডার্ক মিডনাইট',
  light: 'লাইট',
  select: 'থিম নির্বাচন করুন',
  theme: 'থিম',
};
