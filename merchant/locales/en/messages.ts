export default {
  staffChat: 'Staff chat',
  keys: 'Keys: J next, K previous, R reply, E resolve, Esc stops typing',
};
