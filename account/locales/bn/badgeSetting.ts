import type en from '../en/badgeSetting';

export default {
  title: 'ব্যাজ সেটিং',
  subtitle: 'প্রোডাক্ট কার্ডে দামের ব্যাজ — এখানে ফ্রি না করলে সব প্রোডাক্টে পেইড দেখাবে।',
  backToAccount: 'অ্যাকাউন্টে ফিরুন',
  loading: 'ব্যাজ সেটিং লোড হচ্ছে…',
  loadFailed: 'ব্যাজ সেটিং লোড করা যায়নি।',
  empty: 'কোনো প্রোডাক্ট পাওয়া যায়নি।',
  colProduct: 'প্রোডাক্ট',
  colType: 'ধরন',
  colBadge: 'ব্যাজ',
  disabled: 'নিষ্ক্রিয়',
  listing: {
    demo: 'ডেমো',
    coming: 'শীঘ্রই আসছে',
  },
  typeBuiltin: 'বিল্ট-ইন',
  typeModule: 'মডিউল',
  paid: 'পেইড',
  free: 'ফ্রি',
  saved: 'ব্যাজ বদলানো হয়েছে',
  saveFailed: 'ব্যাজ বদলানো যায়নি।',
} satisfies typeof en;
