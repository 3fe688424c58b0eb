import type en from '../en/menu';

export default {
  navigation: 'মেনু',
  home: 'হোম',
  shop: 'শপ',
  jobs: 'চাকরি',
  invoices: 'ইনভয়েস',
  expand: 'মেনু বড় করুন',
  collapse: 'মেনু ছোট করুন',
  visitSite: 'ওয়েবসাইট দেখুন',
  badgeSetting: 'ব্যাজ সেটিং',
} satisfies typeof en;
