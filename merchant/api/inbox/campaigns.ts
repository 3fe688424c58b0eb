import { queryOptions } from '@tanstack/react-query';
import { isRefusal } from '../../../common/calls/sendOnce';
import { defineChange } from '../../../common/office/calls/defineChange';
import { get, post } from '../request';

/** Messages to many customers, and what they cost. */

export interface CampaignTemplate {
  id: number;
  code: string;
  category: string;
  language: string;
  approval_status: string;
  body: string;
}

export interface Campaign {
  id: number;
  code: string;
  name_bn: string;
  channel: string;
  status: string;
  /** Built into the service, not created by the company. */
  is_system: boolean;
  cost_total: string;
}

export interface CampaignSend {
  id: number;
  channel: string;
  cost_amt: string;
  status: string;
  provider_msg_uid: string | null;
}

export interface CampaignCostLedger {
  code: string;
  cost_total: string;
  send_count: number;
  sends: CampaignSend[];
}

export interface CampaignContact {
  id: number;
  full_name: string;
  primary_phone: string;
}

const CAMPAIGNS = '/api/v1/campaigns/';

export const listCampaignTemplates = () => get<CampaignTemplate[]>(`${CAMPAIGNS}templates/`);
export const listCampaigns = () => get<Campaign[]>(CAMPAIGNS);
export const getCampaignCost = (id: number) => get<CampaignCostLedger>(`${CAMPAIGNS}${id}/cost/`);
export const listCampaignContacts = (id: number) =>
  get<{ items: CampaignContact[] }>(`${CAMPAIGNS}${id}/contacts/`);

const campaignKey = (...part: (string | number)[]) => ['campaigns', ...part];
export const campaignQueries = {
  templates: () => queryOptions({ queryKey: campaignKey('templates'), queryFn: listCampaignTemplates }),
  list: () => queryOptions({ queryKey: campaignKey('list'), queryFn: listCampaigns }),
  cost: (id: number) =>
    queryOptions({ queryKey: campaignKey('cost', id), queryFn: () => getCampaignCost(id) }),
  contacts: (id: number) =>
    queryOptions({ queryKey: campaignKey('contacts', id), queryFn: () => listCampaignContacts(id) }),
};

/** The service books all single messages on this campaign, whatever their content. */
const SINGLE_MESSAGES = 'aut_incomplete_chase';

async function listSingleMessages(): Promise<CampaignSend[]> {
  const campaign = (await listCampaigns()).find(({ code }) => code === SINGLE_MESSAGES);
  return campaign ? (await getCampaignCost(campaign.id)).sends : [];
}

interface NewMessage {
  phone: string;
  template_code?: string;
  channel: string;
}

interface Estimate {
  code: string;
  /** The number of recipients. */
  count: number;
  /** The number of messages sent so far. */
  sent: number;
  /** What the last message on its channel cost. */
  price: string | undefined;
}

async function estimate(id: number): Promise<Estimate> {
  const [{ items }, campaigns, { code, sends, send_count: sent }, single] = await Promise.all([
    listCampaignContacts(id),
    listCampaigns(),
    getCampaignCost(id),
    listSingleMessages(),
  ]);
  const channel = campaigns.find((campaign) => campaign.id === id)?.channel;
  const last = [...sends, ...single]
    .filter((sent) => sent.channel === channel)
    .toSorted((one, other) => other.id - one.id)[0];
  return { code, sent, count: items.length, price: last?.cost_amt };
}

export const campaignChanges = {
  /** Read-only. Loaded before the messages are sent. */
  estimate: defineChange({ send: estimate, invalidates: () => [], retry: 'idempotent' }),
  /** Sent messages are listed without phone numbers, so after a lost response this one can't be identified. */
  message: defineChange({
    send: (message: NewMessage) =>
      post<CampaignSend>(`${CAMPAIGNS}send/`, { ...message, campaign_code: SINGLE_MESSAGES }),
    invalidates: () => [campaignKey('list'), campaignKey('cost')],
    retry: 'unsure',
  }),
  /** The CSV is sent as entered. The service skips contacts that it already has. */
  importContacts: defineChange({
    send: ({ id, csv }: { id: number; csv: string }) =>
      post(`${CAMPAIGNS}${id}/contacts/import/`, { csv_text: csv }),
    invalidates: ({ id }) => [campaignKey('contacts', id)],
    retry: 'idempotent',
  }),
  /** Sends a message to all contacts of the campaign. `sent` is the number of messages sent before. */
  sendToContacts: defineChange({
    async send({ id, sent }: { id: number; sent: number }): Promise<unknown> {
      try {
        return await post(`${CAMPAIGNS}${id}/send-segment/`, {});
      } catch (error) {
        if (isRefusal(error) || !(await wasSent(id, sent))) throw error;
        return {};
      }
    },
    invalidates: ({ id }) => [campaignKey('list'), campaignKey('cost', id)],
    retry: 'unsure',
  }),
};

/**
 * Whether a message was sent to each contact since, going by the campaign's total. The total of the campaign that
 * also counts single messages proves nothing.
 */
async function wasSent(id: number, before: number): Promise<boolean> {
  const [{ code, send_count }, { items }] = await Promise.all([
    getCampaignCost(id),
    listCampaignContacts(id),
  ]);
  return code !== SINGLE_MESSAGES && send_count >= before + items.length;
}

/** What the import's text box starts with. */
export const CAMPAIGN_CONTACTS_SAMPLE_CSV = `primary_phone,full_name
0188-0001,Lead One
0188-0002,Lead Two`;
