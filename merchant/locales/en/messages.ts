export default {
  staffChat: 'Staff chat',
};
