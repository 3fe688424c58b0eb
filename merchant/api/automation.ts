import { colorsOf } from '../../common/office/values/colors';
import { get, post } from './request';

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
export const activateAutomationRecipe = (code: string, active: boolean) =>
  post(`${AUTOMATION}recipes/${encodeURIComponent(code)}/activate/`, { active });
/** While it is on, nothing new begins and nothing due is done. */
export const getKillSwitch = () =>
  get<{ kill_switch: boolean; max_runs_per_order: number | null }>(`${AUTOMATION}kill-switch/`);
export const setKillSwitch = (on: boolean) => post(`${AUTOMATION}kill-switch/`, { kill_switch: on });
/** Does what is due, up to so many steps. */
export const runAutomationTick = (limit = 100) =>
  post<{ executed: number; failed: number; examined: number }>(`${AUTOMATION}tick/`, { limit });
export const listAutomationRuns = () => get<AutomationRun[]>(`${AUTOMATION}runs/`);
export const getAutomationRun = (id: number) => get<AutomationRun>(`${AUTOMATION}runs/${id}/`);

export const automationKeys = {
  all: ['automation'],
  recipes: () => ['automation', 'recipes'],
  killSwitch: () => ['automation', 'kill-switch'],
  runs: () => ['automation', 'runs'],
  run: (id: number) => ['automation', 'run', id],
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
export const sendCampaignMessage = (message: {
  phone: string;
  template_code?: string;
  channel: string;
  campaign_code: string;
}) => post<CampaignSend>(`${CAMPAIGNS}send/`, message);
export const listCampaignContacts = (id: number) =>
  get<{ items: CampaignContact[] }>(`${CAMPAIGNS}${id}/contacts/`);
export const importCampaignContacts = (id: number, csvText: string) =>
  post(`${CAMPAIGNS}${id}/contacts/import/`, { csv_text: csvText });
/** Writes to all contacts of the campaign. */
export const sendCampaignSegment = (id: number, segment: object = {}) =>
  post(`${CAMPAIGNS}${id}/send-segment/`, segment);

export const campaignKeys = {
  all: ['campaigns'],
  templates: () => ['campaigns', 'templates'],
  list: () => ['campaigns', 'list'],
  cost: (id: number) => ['campaigns', 'cost', id],
  contacts: (id: number) => ['campaigns', 'contacts', id],
};

/** What the import's text box starts with. */
export const CAMPAIGN_CONTACTS_SAMPLE_CSV = `primary_phone,full_name
0188-0001,Lead One
0188-0002,Lead Two`;
