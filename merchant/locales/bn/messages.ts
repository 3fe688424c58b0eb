export default {
  staffChat: 'স্টাফ চ্যাট',
  keys: 'কীবোর্ড: J পরেরটি, K আগেরটি, R রিপ্লাই, E রিজলভ, Esc লেখা বন্ধ',
};
