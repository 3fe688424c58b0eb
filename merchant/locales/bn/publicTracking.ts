export default {
  title: 'আপনার অর্ডার ট্র্যাক করুন',
  loading: 'লোড হচ্ছে…',
  notFoundTitle: 'লিংকটি পাওয়া যায়নি',
  notFoundMessage: 'এই ট্র্যাকিং লিংকটি সঠিক নয় বা এর মেয়াদ শেষ হয়ে গেছে।',
  phoneMasked: 'ফোন: {{phone}}',
  noOrders: 'আপনার কোনো অর্ডার পাওয়া যায়নি।',
  placedAt: 'অর্ডারের তারিখ: {{date}}',
  items: 'আইটেম',
  shipments: 'শিপমেন্ট',
  awbLabel: 'AWB {{awb}} — {{courier}}',
  downloadBanner: {
    title: 'Brimvale অ্যাপ নামিয়ে নিন',
    subtitle: 'অ্যাপে আরও দ্রুত অর্ডার ট্র্যাক করুন',
    android: 'Android-এর জন্য ডাউনলোড',
    iosIpa: '.ipa ডাউনলোড (অ্যাডভান্সড)',
    iosPwa: 'হোম স্ক্রিনে যোগ করুন (আইফোন)',
  },
};
