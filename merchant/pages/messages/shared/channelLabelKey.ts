const CHANNEL_LABEL_KEYS = {
  fb_comment: 'inbox.channelFbComment',
  fb_messenger: 'inbox.channelFbMessenger',
  whatsapp: 'inbox.channelWhatsapp',
  customer_portal: 'inbox.channelCustomerPortal',
} as const;

export const channelLabelKey = (channel: string) =>
  CHANNEL_LABEL_KEYS[channel as keyof typeof CHANNEL_LABEL_KEYS] ?? 'inbox.channelOther';
