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
  support: 'সাপোর্ট',
} satisfies typeof en;
