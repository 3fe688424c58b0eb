import type en from '../en/support';

export default {
  pageSubtitle: 'ইমেইল, হেল্পলাইন বা মেসেজ — Brimvale-এর সব প্রোডাক্টের সাপোর্ট এখানেই।',
  contextHint: 'মেসেজের সঙ্গে যে তথ্য যাবে',
  name: 'নাম',
  message: 'মেসেজ',
  messageHint: 'আপনার কোম্পানির নাম এবং কী করতে চাইছিলেন, তা লিখুন।',
  send: 'মেসেজ পাঠান',
  success: 'আপনার মেসেজ পেয়েছি। আমরা শীঘ্রই যোগাযোগ করব।',
  backToAccount: 'অ্যাকাউন্টে ফিরুন',
} satisfies typeof en;
