import { apiGet, apiPost } from '../frame/client';

/** Contact details of the platform's support; available without a login. */
export interface SupportConfig {
  email: string;
  /** Helpline in international format; empty if there is none. */
  phone_e164: string;
  phone_display: string;
  whatsapp_url: string;
  hours: { text_en: string; text_bn: string };
  sla_note_en: string;
  sla_note_bn: string;
  label_en: string;
  label_bn: string;
}

export const getSupportConfig = () => apiGet<SupportConfig>('/public/support-config');
export const sendContactMessage = (message: { name: string; email: string; message: string }) =>
  apiPost('/public/contact', message);
