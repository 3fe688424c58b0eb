import type en from '../en/common';

export default {
  lightMode: 'লাইট মোড',
  darkMode: 'ডার্ক মোড',
  language: 'ভাষা',
  langEn: 'English',
  langBn: 'বাংলা',
  email: 'ইমেইল',
  password: 'পাসওয়ার্ড',
  logIn: 'লগইন করুন',
  continue: 'এগিয়ে যান',
  change: 'বদলান',
  somethingWentWrong: 'সমস্যা হয়েছে',
  savedAtFirstPress:
    'প্রথমবার চাপতেই এটি হয়তো সংরক্ষিত হয়েছিল। আপনার শেষ সংশোধনগুলো এতে আছে কি না দেখে নিন; আরেকটি চাইলে আবার যোগ করুন।',
  support: 'সাপোর্ট',
} satisfies typeof en;
