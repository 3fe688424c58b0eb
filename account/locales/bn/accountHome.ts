import type en from '../en/accountHome';

export default {
  loadingProducts: 'আপনার প্রোডাক্ট লোড হচ্ছে…',
  retry: 'আবার চেষ্টা করুন',
  yourProducts: 'আমার অ্যাপ',
  allProducts: 'সব',
  noProductsYet: 'আপনার এখনো কোনো প্রোডাক্ট নেই — All products থেকে একটি বেছে নিন।',
  workspaceLabel: 'ওয়ার্কস্পেস',
  openProductHint: 'প্রোডাক্ট খুলে আগের কাজ চালিয়ে যান',
  searchProducts: 'প্রোডাক্ট খুঁজুন…',
  categoryAll: 'সব',
  categoryBusiness: 'ব্যবসা',
  categoryOrganization: 'প্রতিষ্ঠান',
  categoryPersonal: 'ব্যক্তিগত',
  categoryTitle: {
    business: 'ব্যবসা',
    organization: 'প্রতিষ্ঠান পরিচালনা',
    personal: 'ব্যক্তিগত',
  },
  noCatalogResults: 'এই সার্চে কোনো প্রোডাক্ট পাওয়া যায়নি।',
  erpName: 'ERP',
  erpDescription: 'হিসাব, ইনভয়েস ও রিপোর্ট।',
  crmName: 'CRM',
  crmDescription: 'অর্ডার সামলান, কাস্টমারের সঙ্গে যোগাযোগ রাখুন।',
  customerPortalName: 'Brimvale Consumer',
  customerPortalDescription: 'অর্ডার ট্র্যাক করুন, বিক্রেতার সঙ্গে চ্যাট করুন।',
  tesselName: 'টেসেল',
  tesselDescription: 'নিজের আমলের হিসাব — নামাজ, কাজা, তিলাওয়াত, দান-সদকা ও দৈনিক আমল।',
  badgePaid: 'পেইড',
  badgeFree: 'ফ্রি',
  founderOnlyBadge: 'শুধু Founder',
  backToProducts: 'প্রোডাক্টের তালিকায় ফিরুন',
  productNotFound: 'প্রোডাক্টটি পাওয়া যায়নি।',
  erpLongDescription:
    'এক বা একাধিক কোম্পানির হিসাব এক জায়গায় রাখুন, দিনের প্রথম এন্ট্রি থেকে মাস শেষের ক্লোজিং পর্যন্ত। ইনভয়েস, বিল, ব্যাংক আর ভ্যাট সব একই খাতায়, তাই রিপোর্টও হাতের কাছে।',
  crmLongDescription:
    'ফোন, মেসেজ আর ওয়েবসাইটের সব অর্ডার এক বোর্ডে নিন, সেখান থেকেই ডেলিভারি পর্যন্ত সামলান। কুরিয়ার, স্টক, ফলো-আপ আর টিমের কাজের হিসাবও একই জায়গায়।',
  customerLongDescription:
    'বিক্রেতাদের কাছে দেওয়া সব অর্ডার এক জায়গায় দেখুন, হাতে পাওয়া পর্যন্ত ট্র্যাক করুন। কিছু জানতে চাইলে বিক্রেতাকে মেসেজ দিন, চাইলে চ্যাট থেকেই আবার অর্ডার করুন।',
  tesselLongDescription:
    'টেসেল আপনার নামাজ, কাজা, তিলাওয়াত, দান-সদকা ও দৈনিক আমলের হিসাব এক জায়গায় রাখে। আমল করে টিক দিন, আর কতটা নিয়মিত আছেন তা যেকোনো সময় দেখে নিন।',
  featuresHeading: 'যা যা পাবেন',
  erpFeatures:
    'কাস্টমারের ইনভয়েস, রসিদ ও তাগাদা\nসরবরাহকারীর বিল, খরচ ও পেমেন্ট\nব্যাংকের হিসাব মেলানো, ভ্যাট রিটার্ন ও স্থায়ী সম্পদ\nলাভ-ক্ষতি, ব্যালেন্স শিট ও ক্যাশ বুক',
  crmFeatures:
    'নতুন থেকে ডেলিভারি পর্যন্ত সব অর্ডার এক বোর্ডে\nকুরিয়ার বুকিং, পার্সেল স্ক্যান ও ক্যাশ অন ডেলিভারির হিসাব\nসব চ্যানেলের মেসেজ এক ইনবক্সে\nস্টক, স্টাফ ও বিক্রির রিপোর্ট',
  customerFeatures:
    'সব অর্ডার এক তালিকায়\nধাপে ধাপে পার্সেল ট্র্যাকিং\nবিক্রেতার সঙ্গে চ্যাট, চ্যাট থেকেই অর্ডার\nঅর্ডার এগোলেই নোটিফিকেশন',
  tesselFeatures: 'প্রতিদিনের নামাজের হিসাব\nকত কাজা বাকি আছে\nতিলাওয়াত কতদূর এগোল\nদান-সদকার হিসাব\nদৈনিক আমলের তালিকা',
  linkedCrmAccounts: 'অ্যাকাউন্ট',
  linkedCount: '{{count}}টি যুক্ত',
  tenantOnly: 'ওয়ার্কস্পেস {{id}}',
  unlink: 'বিচ্ছিন্ন করুন',
  open: 'খুলুন',
  confirmUnlink: 'হ্যাঁ, বিচ্ছিন্ন করুন',
  cancel: 'বাতিল',
  crmAccountsFoundBody:
    'আপনার ইমেইল দিয়ে নিচের ওয়ার্কস্পেসগুলোতে CRM ইউজার পাওয়া গেছে। যেগুলো যুক্ত করতে চান, একটি একটি করে নিশ্চিত করুন।',
  tenantLabel: 'ওয়ার্কস্পেস {{id}} — {{name}}',
  linkThisAccount: 'এই অ্যাকাউন্ট যুক্ত করুন',
  customerOtpPlaceholder: 'এসএমএস কোড',
  openProductCta: 'খুলুন',
  confirmLink: 'নিশ্চিত করুন',
  signInCta: 'লগইন করুন',
  comingSoon: 'শীঘ্রই আসছে',
  noLinkedAccountYet: 'এখনো কোনো অ্যাকাউন্ট যুক্ত নেই',
} satisfies typeof en;
