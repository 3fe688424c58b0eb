/*
 * Serves the CRM routes that show, connect and disconnect a company's Facebook pages and its one
 * WhatsApp account. Both are kept in per-company tables, and the handlers change the stored
 * objects in place, so the next read sees the change. Answers that describe a channel go through
 * pageJson or whatsappJson, which swap the token for its last four characters.
 */
import { z } from 'zod';
import { text } from '../core/fields';
import { notFound } from '../core/refusal';
import { type Store, table } from '../core/store';
import { crm } from '../services';

/** The company's own accounts at the messaging channels. Stored tokens never leave; only their ends are shown. */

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

const pages = table((company): Page[] =>
  company.tenantId === 1
    ? [
        page(1, '104482910037', 'Sundarban Honey House', false),
        page(2, '104482910099', 'Honey House Offers', true),
      ]
    : [],
);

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
  phone_number_id: company.tenantId === 1 ? '552010047731' : '',
  waba_id: company.tenantId === 1 ? '109900112233' : '',
  token: company.tenantId === 1 ? 'EAAWa552010047731p9q4' : '',
}));

/**
 * Sends on whatever is left after the token is taken out, so a field added to Page appears in the
 * answers unless it is removed here too.
 */
const pageJson = ({ token, ...known }: Page) => ({ ...known, page_access_token_last4: token.slice(-4) });

function whatsappJson(company: Store) {
  const { token, ...known } = company.get(whatsapp);
  return { ...known, connected: token !== '', access_token_last4: token.slice(-4) };
}

export default [
  crm.get('/api/v1/facebook-channel/', { right: ['feature.notification', MANAGER] }, ({ company }) => ({
    pages: company.get(pages).map(pageJson),
  })),

  crm.post(
    '/api/v1/facebook-channel/',
    {
      right: MANAGER,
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
        // A token may be left out only for a page already in the list; a new page cannot be added
        // without one.
        if (!page_access_token) throw notFound('Page');
        known = page(company.next('facebook-page', all.at(-1)?.id), fields.page_id, '', false);
        all.push(known);
      }
      // Without a new token this value is falsy and Object.assign ignores it, so the old token and
      // the reconnect mark both stay.
      const renewed = page_access_token && { token: page_access_token, needs_reconnect: false };
      return pageJson(Object.assign(known, fields, renewed));
    },
  ),

  crm.delete(
    '/api/v1/facebook-channel/',
    { right: MANAGER, query: { page_id: text.optional() } },
    ({ company, query }) => {
      const all = company.get(pages);
      // Leaving out page_id disconnects all the pages, not none.
      const left = query.page_id ? all.filter(({ page_id }) => page_id !== query.page_id) : [];
      // Empties and refills the same array, because the table holds that array; assigning a new
      // one to a local name would change nothing stored.
      all.splice(0, all.length, ...left);
    },
  ),

  crm.get('/api/v1/whatsapp-channel/', { right: MANAGER }, ({ company }) => whatsappJson(company)),

  crm.post(
    '/api/v1/whatsapp-channel/',
    {
      right: MANAGER,
      body: { phone_number_id: text, access_token: text.optional(), waba_id: text.optional() },
    },
    ({ company, body: { access_token, ...fields } }) => {
      // Without an access_token the stored one is kept, so the ids can be edited alone.
      Object.assign(company.get(whatsapp), fields, access_token && { token: access_token });
      return whatsappJson(company);
    },
  ),

  crm.delete('/api/v1/whatsapp-channel/', { right: MANAGER }, ({ company }) => {
    Object.assign(company.get(whatsapp), { phone_number_id: '', waba_id: '', token: '' });
  }),
];
