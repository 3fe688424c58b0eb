import { apiGet, apiPost } from '../frame/client';

/** How to reach the platform's support. Nobody has to be signed in. */
export interface SupportConfig {
  email: string;
  /** The helpline in its international form; empty when there is none. */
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
