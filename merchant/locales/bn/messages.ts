export default {
  staffChat: 'স্টাফ চ্যাট',
  keys: 'কী: J পরেরটি, K আগেরটি, R উত্তর, E সমাধান, Esc লেখা থামায়',
};
