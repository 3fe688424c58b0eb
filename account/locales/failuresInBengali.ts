import type { FailureWords } from '../../common/failures/failureText';

/** Bengali messages for failures that the service doesn't explain. The English ones are shared by all programs. */
export const FAILURES_IN_BENGALI: FailureWords = {
  noAnswer: 'Brimvale-এ পৌঁছানো যাচ্ছে না। ইন্টারনেট সংযোগ দেখে আবার চেষ্টা করুন।',
  mayHaveArrived: 'কোনো উত্তর আসেনি, তাই এটি হয়তো চলে গেছে। আবার চেষ্টা করার আগে দেখে নিন সেটি আছে কি না।',
  tooLarge: 'এটি পাঠানোর জন্য অনেক বড়। আরও ছোট একটি ফাইল বেছে নিন।',
  fileChanged: 'বেছে নেওয়ার পরে ফাইলটি বদলানো বা সরানো হয়েছে। এটি আবার বেছে নিন।',
  serviceTrouble: 'Brimvale-এ সমস্যা হয়েছে। কয়েক মিনিট পরে আবার চেষ্টা করুন।',
  notLoaded: 'এটি লোড করা যায়নি। ইন্টারনেট সংযোগ দেখে আবার চেষ্টা করুন।',
  updated: 'Brimvale আপডেট হয়েছে। যা লিখেছেন তা সংরক্ষণ করুন, তারপর পেজটি রিলোড করুন।',
  notShown: 'পেজটি দেখানো যায়নি। আবার চেষ্টা করুন, অথবা অন্য পেজ খুলুন।',
  retry: 'আবার চেষ্টা করুন',
  reload: 'পেজ রিলোড করুন',
};
