import { z } from 'zod';
import { text } from '../../../core/fields';
import { notFound, Refusal } from '../../../core/refusal';
import { hasSamples, type Store, sampleTable, table } from '../../../core/store';
import { crm } from '../../../services';

/** The company's accounts at the messaging channels. Responses contain only the last characters of stored tokens. */

const MANAGER = 'feature.integration_manage';

interface Page {
  id: number;
  page_id: string;
  display_name: string;
  token: string;
  needs_reconnect: boolean;
  private_reply_body: string;
  instagram_account_id: string;
}

const pages = sampleTable((): Page[] => [
  page(1, '104482910037', 'Sundarban Honey House', false),
  page(2, '104482910099', 'Honey House Offers', true),
]);

function page(id: number, page_id: string, display_name: string, needs_reconnect: boolean): Page {
  return {
    id,
    page_id,
    display_name,
    token: `EAAG${page_id}x7k2`,
    needs_reconnect,
    private_reply_body: '',
    instagram_account_id: '',
  };
}

const whatsapp = table((company) => ({
  phone_number_id: hasSamples(company) ? '552010047731' : '',
  waba_id: hasSamples(company) ? '109900112233' : '',
  token: hasSamples(company) ? 'EAAWa552010047731p9q4' : '',
}));

/** Unused Facebook authorizations: one-time codes, and the tickets for picking a page. */
const allowed = table((company) => ({
  codes: new Set<string>(),
  tickets: new Set<string>(),
  next: () => `fb-${company.tenantId}-${crypto.randomUUID()}`,
}));

const OFFERED = [
  { id: '104482910100', name: 'Honey House Sylhet' },
  { id: '104482910101', name: 'Honey House Khulna' },
  { id: '104482910102', name: 'Honey House Wholesale' },
];

const escaped = (value: string) => value.replace(/[&<"]/g, (sign) => `&#${sign.charCodeAt(0)};`);

const pageJson = ({ token, ...known }: Page) => ({ ...known, page_access_token_last4: token.slice(-4) });

function whatsappJson(company: Store) {
  const { token, ...known } = company.get(whatsapp);
  return { ...known, connected: token !== '', access_token_last4: token.slice(-4) };
}

export default [
  crm.get('/api/v1/facebook-channel/', { permission: ['feature.notification', MANAGER] }, ({ company }) => ({
    pages: company.get(pages).map(pageJson),
  })),

  crm.post(
    '/api/v1/facebook-channel/',
    {
      permission: MANAGER,
      body: {
        page_id: text,
        page_access_token: text.optional(),
        display_name: text.optional(),
        private_reply_body: z.string().optional(),
        instagram_account_id: z.string().optional(),
      },
    },
    ({ company, body: { page_access_token, ...fields } }) => {
      const all = company.get(pages);
      let known = all.find(({ page_id }) => page_id === fields.page_id);
      if (!known) {
        if (!page_access_token) throw notFound('Page');
        known = page(company.next('facebook-page', all.at(-1)?.id), fields.page_id, '', false);
        all.push(known);
      }
      const renewed = page_access_token && { token: page_access_token, needs_reconnect: false };
      return pageJson(Object.assign(known, fields, renewed));
    },
  ),

  crm.delete(
    '/api/v1/facebook-channel/',
    { permission: MANAGER, query: { page_id: text.optional() } },
    ({ company, query }) => {
      const all = company.get(pages);
      const left = query.page_id ? all.filter(({ page_id }) => page_id !== query.page_id) : [];
      all.splice(0, all.length, ...left);
    },
  ),

  crm.get(
    '/api/v1/facebook-channel/oauth-start/',
    { permission: MANAGER, query: { redirect_uri: z.url() } },
    ({ company, request, query }) => {
      const { codes, next } = company.get(allowed);
      const code = next();
      codes.add(code);
      const address = new URL('/crm/api/v1/facebook-sign-in/', request.url);
      address.search = String(new URLSearchParams({ ...query, code, state: next() }));
      return { authorize_url: address.href };
    },
  ),

  /** Stands in for Facebook's page on which users authorize the company's app. */
  crm.open.get(
    '/api/v1/facebook-sign-in/',
    { query: { redirect_uri: z.url({ protocol: /^https?$/ }), code: text, state: text } },
    ({ query: { redirect_uri, ...given } }) => {
      const back = escaped(`${redirect_uri}?${new URLSearchParams(given)}`);
      const page = `<!doctype html><meta name="viewport" content="width=device-width"><title>Facebook</title>
        <h1>Facebook</h1><p>Brimvale asks to manage your pages.</p><a href="${back}">Allow</a>`;
      return new Response(page, { headers: { 'Content-Type': 'text/html; charset=utf-8' } });
    },
  ),

  crm.post(
    '/api/v1/facebook-channel/oauth/',
    {
      permission: MANAGER,
      body: z.union([
        z.strictObject({ code: text, state: text, redirect_uri: z.url() }),
        z.strictObject({ oauth_ticket: text, state: z.string(), page_id: text }),
      ]),
    },
    ({ company, body }) => {
      const { codes, tickets, next } = company.get(allowed);
      if ('code' in body) {
        if (!codes.delete(body.code)) {
          throw new Refusal(400, 'This Facebook sign-in has expired. Connect again.', 'oauth_failed');
        }
        const oauth_ticket = next();
        tickets.add(oauth_ticket);
        return { needs_page: true, pages: OFFERED, oauth_ticket };
      }
      const picked = OFFERED.find(({ id }) => id === body.page_id);
      if (!tickets.has(body.oauth_ticket) || !picked) throw notFound('Page');
      const all = company.get(pages);
      if (!all.some(({ page_id }) => page_id === picked.id)) {
        all.push(page(company.next('facebook-page', all.at(-1)?.id), picked.id, picked.name, false));
      }
      return { page_id: picked.id };
    },
  ),

  crm.get('/api/v1/whatsapp-channel/', { permission: MANAGER }, ({ company }) => whatsappJson(company)),

  crm.post(
    '/api/v1/whatsapp-channel/',
    {
      permission: MANAGER,
      body: { phone_number_id: text, access_token: text.optional(), waba_id: text.optional() },
    },
    ({ company, body: { access_token, ...fields } }) => {
      Object.assign(company.get(whatsapp), fields, access_token && { token: access_token });
      return whatsappJson(company);
    },
  ),

  crm.delete('/api/v1/whatsapp-channel/', { permission: MANAGER }, ({ company }) => {
    Object.assign(company.get(whatsapp), { phone_number_id: '', waba_id: '', token: '' });
  }),
];
