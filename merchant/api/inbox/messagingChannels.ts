import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { ACCOUNT_BASE } from '../../frame/addresses';
import { del, get, post } from '../request';

/** The company's accounts at the messaging channels. Only the last characters of a stored token are returned. */

export interface FacebookPageConnection {
  id: number;
  page_id: string;
  display_name: string;
  page_access_token_last4: string;
  /** Facebook no longer accepts the stored token. */
  needs_reconnect: boolean;
  private_reply_body: string;
  instagram_account_id: string;
}

export interface WhatsappChannelStatus {
  connected: boolean;
  phone_number_id: string;
  waba_id: string;
  access_token_last4: string;
}

interface WhatsappNumber {
  phone_number_id: string;
  waba_id: string;
}

type FacebookSignIn =
  { code: string; state: string } | { state: string; oauth_ticket: string; page_id: string };

export interface FacebookSignInResponse {
  /** The account manages several pages: one has to be picked and sent together with `oauth_ticket`. */
  needs_page?: boolean;
  pages?: { id: string; name: string }[];
  oauth_ticket?: string;
  /** The page that is connected now. */
  page_id?: string;
}

const FACEBOOK = '/api/v1/facebook-channel/';
const WHATSAPP = '/api/v1/whatsapp-channel/';
const FACEBOOK_KEY = ['facebook-channel'];
const WHATSAPP_KEY = ['whatsapp-channel'];

/** Webhook URLs to enter in the settings of the company's own app at the provider. */
const WEBHOOKS = `${ACCOUNT_BASE}/merchant/api/v1/webhooks/inbox`;
export const FACEBOOK_WEBHOOK_URL = `${WEBHOOKS}/facebook/`;
export const WHATSAPP_WEBHOOK_URL = `${WEBHOOKS}/whatsapp/`;
/** Redirect URL after the Facebook sign-in. It has to be the one registered there. */
const RETURN_URL = `${ACCOUNT_BASE}/merchant/messages/inbox`;

export const getFacebookChannel = () => get<{ pages: FacebookPageConnection[] }>(FACEBOOK);
export const getWhatsappChannel = () => get<WhatsappChannelStatus>(WHATSAPP);

export const channelQueries = {
  facebook: () => queryOptions({ queryKey: FACEBOOK_KEY, queryFn: getFacebookChannel }),
  whatsapp: () => queryOptions({ queryKey: WHATSAPP_KEY, queryFn: getWhatsappChannel }),
};

/** The editable settings of a connected page. */
export const pageSettings = (page: Partial<FacebookPageConnection> = {}) => ({
  private_reply_body: page.private_reply_body ?? '',
  instagram_account_id: page.instagram_account_id ?? '',
});
type PageSettings = ReturnType<typeof pageSettings>;

export const facebookChanges = {
  connect: defineChange({
    send: (page: { page_id: string; page_access_token: string; display_name?: string }) =>
      post(FACEBOOK, page),
    invalidates: () => [FACEBOOK_KEY],
    retry: 'idempotent',
  }),
  /** The service replaces all settings at once, so the edit is merged into the current ones. */
  saveSettings: defineChange({
    async send({ page_id, ...edit }: Omit<Edit<PageSettings>, 'id'> & { page_id: string }) {
      const { pages } = await getFacebookChannel();
      const stored = pages.find((page) => page.page_id === page_id);
      return post(FACEBOOK, { page_id, ...mergeFields(edit, stored && pageSettings(stored)) });
    },
    invalidates: () => [FACEBOOK_KEY],
    retry: 'idempotent',
  }),
  disconnect: defineChange({
    send: (pageId: string) => del(`${FACEBOOK}${buildQuery({ page_id: whenSet(pageId) })}`),
    invalidates: () => [FACEBOOK_KEY],
    retry: 'idempotent',
  }),
  startSignIn: defineChange({
    send: () =>
      get<{ authorize_url: string }>(
        `${FACEBOOK}oauth-start/?redirect_uri=${encodeURIComponent(RETURN_URL)}`,
      ),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  completeSignIn: defineChange({
    send: (signIn: FacebookSignIn) =>
      post<FacebookSignInResponse>(`${FACEBOOK}oauth/`, {
        ...signIn,
        ...('code' in signIn && { redirect_uri: RETURN_URL }),
      }),
    invalidates: () => [FACEBOOK_KEY],
    // A code works only once. If the first request got through, the connected page is in the refetched list.
    retry: 'idempotent',
  }),
};

export const whatsappChanges = {
  /** An empty token keeps the stored one. */
  save: defineChange({
    async send({ access_token, ...edit }: Omit<Edit<WhatsappNumber>, 'id'> & { access_token: string }) {
      const { phone_number_id, waba_id } = mergeFields(edit, await getWhatsappChannel());
      return post(WHATSAPP, {
        phone_number_id,
        ...(access_token && { access_token }),
        ...(waba_id && { waba_id }),
      });
    },
    invalidates: () => [WHATSAPP_KEY],
    retry: 'idempotent',
  }),
  disconnect: defineChange({
    send: () => del(WHATSAPP),
    invalidates: () => [WHATSAPP_KEY],
    retry: 'idempotent',
  }),
};
