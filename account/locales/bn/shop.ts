import type en from '../en/shop';

export default {
  cart: 'কার্ট',
  title: 'শপ',
  empty: 'এখনো কোনো প্রোডাক্ট নেই',
  emptyHint: 'নতুন প্রোডাক্ট শীঘ্রই এখানে আসবে।',
  cat: {
    business: 'ব্যবসা',
    organization: 'প্রতিষ্ঠান পরিচালনা',
    personal: 'ব্যক্তিগত',
  },
  addToCart: 'কার্টে যোগ করুন',
  orderNow: 'অর্ডার করুন',
  addedToCart: '{{name}} কার্টে যোগ হয়েছে',
  backToShop: 'শপে ফিরুন',
  notFound: 'প্রোডাক্টটি পাওয়া যায়নি।',
  variant: 'ভ্যারিয়েন্ট',
  chooseVariant: 'ভ্যারিয়েন্ট বেছে নিন',
  quantity: 'পরিমাণ',
  orderPlaced: 'আপনার অর্ডার পেয়েছি — ইনভয়েস তৈরি হয়েছে।',
  cartEmpty: 'আপনার কার্ট খালি।',
  remove: 'সরান',
  total: 'মোট',
  checkout: 'অর্ডার সম্পন্ন করুন',
  cartChanged: 'এর মধ্যে আপনার কার্ট বদলে গেছে। অর্ডার করার আগে আবার দেখে নিন।',
  unavailableItems: 'কিছু প্রোডাক্ট এখন আর পাওয়া যাচ্ছে না — সেগুলো সরিয়ে অর্ডার করুন।',
} satisfies typeof en;
