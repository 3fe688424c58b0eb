import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { colorsOf } from '../../../common/office/values/colors';
import { get, post } from '../request';

/** What the service does by itself: recipes that follow up orders, and campaigns that write to customers. */

export interface AutomationRecipe {
  id: number;
  code: string;
  name_bn: string;
  active: boolean;
  trigger_patterns: string[];
}

export interface AutomationRunStep {
  step_no: number;
  action_type: string;
  due_at: string | null;
  status: string;
}

export interface AutomationRun {
  id: number;
  order_id: number | null;
  status: string;
  enrolled_at: string | null;
  steps?: AutomationRunStep[];
}

const AUTOMATION = '/api/v1/automation/';

export const listAutomationRecipes = () => get<AutomationRecipe[]>(`${AUTOMATION}recipes/`);
export const getKillSwitch = () =>
  get<{ kill_switch: boolean; max_runs_per_order: number | null }>(`${AUTOMATION}kill-switch/`);
export const listAutomationRuns = () => get<AutomationRun[]>(`${AUTOMATION}runs/`);
export const getAutomationRun = (id: number) => get<AutomationRun>(`${AUTOMATION}runs/${id}/`);

const automationKey = (...part: (string | number)[]) => ['automation', ...part];
export const automationQueries = {
  recipes: () => queryOptions({ queryKey: automationKey('recipes'), queryFn: listAutomationRecipes }),
  killSwitch: () => queryOptions({ queryKey: automationKey('kill-switch'), queryFn: getKillSwitch }),
  runs: () => queryOptions({ queryKey: automationKey('runs'), queryFn: listAutomationRuns }),
  run: (id: number) =>
    queryOptions({ queryKey: automationKey('run', id), queryFn: () => getAutomationRun(id) }),
};

/** As many steps as one press does. */
const STEPS = 100;
export const automationChanges = {
  switchRecipe: defineChange({
    send: ({ code, active }: { code: string; active: boolean }) =>
      post(`${AUTOMATION}recipes/${encodeURIComponent(code)}/activate/`, { active }),
    touches: () => [automationKey('recipes')],
    again: 'harmless',
  }),
  /** While it is on, nothing new begins and nothing due is done. */
  switchKill: defineChange({
    send: (isOn: boolean) => post(`${AUTOMATION}kill-switch/`, { kill_switch: isOn }),
    touches: () => [automationKey('kill-switch')],
    again: 'harmless',
  }),
  /** Does what is due; what is done already is due no more. */
  tick: defineChange({
    send: () =>
      post<{ executed: number; failed: number; examined: number }>(`${AUTOMATION}tick/`, { limit: STEPS }),
    touches: () => [automationKey('runs'), automationKey('run')],
    again: 'harmless',
  }),
};

export const automationRunStatusColor = colorsOf({ active: 'blue', completed: 'teal', failed: 'red' });
export const automationStepStatusColor = colorsOf({ done: 'teal', pending: 'blue', failed: 'red' });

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
  /** The service's own. */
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

/** Where single messages are counted, whatever they are about. */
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

/** How many people a campaign would write to, and what the last message on its channel cost. */
async function estimate(id: number): Promise<{ count: number; price: string | undefined }> {
  const [{ items }, campaigns, { sends }, single] = await Promise.all([
    listCampaignContacts(id),
    listCampaigns(),
    getCampaignCost(id),
    listSingleMessages(),
  ]);
  const channel = campaigns.find((campaign) => campaign.id === id)?.channel;
  const last = [...sends, ...single]
    .filter((sent) => sent.channel === channel)
    .toSorted((one, other) => other.id - one.id)[0];
  return { count: items.length, price: last?.cost_amt };
}

export const campaignChanges = {
  /** Changes nothing: it is asked before messages go out. */
  estimate: defineChange({ send: estimate, touches: () => [], again: 'harmless' }),
  /** The ledger knows no phones, so a message can't be told from a colleague's. */
  message: defineChange({
    send: (message: NewMessage) =>
      post<CampaignSend>(`${CAMPAIGNS}send/`, { ...message, campaign_code: SINGLE_MESSAGES }),
    touches: () => [campaignKey('list'), campaignKey('cost')],
    again: 'unsure',
  }),
  /** The text goes as it was entered. People who are known already are not entered again. */
  importContacts: defineChange({
    send: ({ id, csv }: { id: number; csv: string }) =>
      post(`${CAMPAIGNS}${id}/contacts/import/`, { csv_text: csv }),
    touches: ({ id }) => [campaignKey('contacts', id)],
    again: 'harmless',
  }),
  /** Writes to all contacts of the campaign. */
  sendToContacts: defineChange({
    send: (id: number): Promise<unknown> => post(`${CAMPAIGNS}${id}/send-segment/`, {}),
    touches: (id) => [campaignKey('list'), campaignKey('cost', id)],
    // A colleague's single message may have come into the campaign, but not one for each contact.
    again: {
      before: async (id) => (await getCampaignCost(id)).send_count,
      async find(id, before) {
        const [{ send_count }, { items }] = await Promise.all([
          getCampaignCost(id),
          listCampaignContacts(id),
        ]);
        return send_count >= before + items.length ? { sent: items.length } : undefined;
      },
    },
  }),
};

/** What the import's text box starts with. */
export const CAMPAIGN_CONTACTS_SAMPLE_CSV = `primary_phone,full_name
0188-0001,Lead One
0188-0002,Lead Two`;
