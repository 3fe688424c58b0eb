export default {
  pageSubtitle: 'Email, helpline, and a message form — same channels across Brimvale.',
  contextHint: 'Context we will attach',
  name: 'Name',
  message: 'Message',
  messageHint: 'Include your company name and what you were trying to do.',
  send: 'Send message',
  success: 'Message received. We will get back to you soon.',
  backToAccount: 'Back to account',
};
