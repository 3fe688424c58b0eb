export default {
  staffChat: 'স্টাফ চ্যাট',
};
