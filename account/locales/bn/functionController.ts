import type en from '../en/functionController';

export default {
  title: 'Function Controller',
  subtitle: 'প্ল্যাটফর্মের Release গেট — Deploy মানেই Release নয়। নতুন Deploy ছাড়াই OFF / শুধু Founder / ON বদলান।',
  backToAccount: 'অ্যাকাউন্টে ফিরুন',
  policyTitle: 'এই তালিকাই চূড়ান্ত',
  policyBody:
    'Brimvale CRM (পরে ERP-ও) এখানকার স্ট্যাটাস মেনে চলে। Account সিঙ্ক চালু থাকলে CRM-এর Founder পেজেও এই তালিকাই দেখা যায়।',
  search: 'নাম বা কোড দিয়ে খুঁজুন',
  filterAll: 'সব',
  loading: 'Function Controller লোড হচ্ছে…',
  loadFailed: 'Function Controller লোড করা যায়নি।',
  emptyCatalogTitle: 'ফিচারের তালিকা খালি',
  emptyCatalogBody:
    'Function Controller-এ এখনো কোনো ফিচার নেই। Account-এর function_controller মাইগ্রেশন চালানো হয়েছে কি না দেখুন।',
  colName: 'নাম',
  colKey: 'কোড',
  colModule: 'মডিউল',
  colStatus: 'স্ট্যাটাস',
  colVersion: 'ভার্সন',
  colUpdated: 'শেষ পরিবর্তন',
  status: {
    off: 'OFF',
    founder_only: 'শুধু Founder',
    on: 'ON',
  },
  byUser: 'অ্যাকাউন্ট #{{id}}',
  emptyFilter: 'এই সার্চ বা মডিউলে কোনো ফিচার পাওয়া যায়নি।',
  confirmReleaseTitle: 'সব ইউজারের জন্য Release করবেন?',
  confirmReleaseBody: '“{{name}}” সব প্রোডাক্টে ON হবে। তবে প্রতিটি অ্যাপের নিজস্ব পারমিশন আগের মতোই থাকবে।',
  confirmDisableTitle: 'সব ইউজারের জন্য বন্ধ করবেন?',
  confirmDisableBody: '“{{name}}” OFF হবে। আবার ON না করা পর্যন্ত এটি কেউ দেখতে পাবেন না — প্ল্যাটফর্মের স্টাফরাও না।',
  confirmFounderOnlyTitle: 'শুধু প্ল্যাটফর্মের Founder-দের জন্য রাখবেন?',
  confirmFounderOnlyBody:
    '“{{name}}” শুধু প্ল্যাটফর্মের Founder ও Account-এর স্টাফরা ব্যবহার করতে পারবেন। ON না করা পর্যন্ত কোম্পানির মালিকসহ আর কেউ এটি পাবেন না।',
  cancel: 'বাতিল',
  confirm: 'নিশ্চিত করুন',
  statusUpdated: 'Release স্ট্যাটাস বদলানো হয়েছে',
  statusUpdateFailed: 'স্ট্যাটাস বদলানো যায়নি',
} satisfies typeof en;
