import { z } from 'zod';
import { text } from '../../../core/fields';
import { notFound, Refusal } from '../../../core/refusal';
import { hasSamples, type Store, sampleTable, table } from '../../../core/store';
import { decimalText, roundToFourDecimals } from '../../../crm/amounts';
import { byId } from '../../../crm/byId';
import { mobile } from '../../../crm/fields';
import { contacts } from '../../../crm/sales/contacts';
import { readPeople } from '../../../crm/sales/csv';
import { crm } from '../../../services';

/** Message campaigns and their costs. */

interface Send {
  id: number;
  channel: string;
  cost: number;
  status: string;
  provider_msg_uid: string;
}

interface Campaign {
  id: number;
  code: string;
  name_bn: string;
  channel: 'whatsapp' | 'sms';
  status: string;
  is_system: boolean;
  contact_ids: number[];
  sends: Send[];
}

const COSTS: Record<string, number> = { whatsapp: 0.85, sms: 0.35 };

const templates = sampleTable(() => [
  template(
    1,
    'winter_offer',
    'marketing',
    'Winter offer: every jar of honey comes with free delivery.',
    'approved',
  ),
  template(2, 'finish_order', 'utility', 'Your order is nearly done. Reply to finish it.', 'approved'),
  template(3, 'eid_greeting', 'marketing', 'Eid Mubarak from all of us!', 'pending'),
]);

function template(id: number, code: string, category: string, body: string, approval_status: string) {
  return { id, code, category, language: 'en', body, approval_status };
}

/** Every company has the system campaign, through which staff write to single customers. */
const campaigns = table((company): Campaign[] => {
  const known = {
    channel: 'whatsapp',
    status: 'active',
    is_system: false,
    contact_ids: [],
    sends: [],
  } as const;
  const chase: Campaign = {
    ...known,
    id: 1,
    code: 'aut_incomplete_chase',
    name_bn: 'অসম্পূর্ণ অর্ডারের বার্তা',
    is_system: true,
    contact_ids: [],
    sends: [],
  };
  if (!hasSamples(company)) return [chase];
  const winter: Campaign = {
    ...known,
    id: 2,
    code: 'winter_honey',
    name_bn: 'শীতের মধু',
    contact_ids: [1, 2, 4],
    sends: [],
  };
  for (let count = 0; count < 9; count += 1) send(company, chase);
  return [chase, winter];
});

function send(company: Store, campaign: Campaign, channel: string = campaign.channel): Send {
  const sent = {
    id: company.next('campaign-send'),
    channel,
    cost: COSTS[channel] ?? 0,
    status: 'sent',
    provider_msg_uid: crypto.randomUUID(),
  };
  campaign.sends.push(sent);
  return sent;
}

const total = ({ sends }: Campaign) =>
  decimalText(roundToFourDecimals(sends.reduce((sum, { cost }) => sum + cost, 0)));
const sendJson = ({ cost, ...sent }: Send) => ({ ...sent, cost_amt: decimalText(cost) });
/** Merged contacts count once, so that nobody gets a message twice. */
const peopleIn = (company: Store, { contact_ids }: Campaign) => [
  ...new Set(contact_ids.map((id) => company.get(contacts).survivor(id))),
];
const campaignOf = (company: Store, id: number) => byId(company.get(campaigns), id, 'Campaign');

const BASE = '/api/v1/campaigns';

export default [
  crm.get(`${BASE}/templates/`, {}, ({ company }) => company.get(templates)),
  crm.get(`${BASE}/`, {}, ({ company }) =>
    company.get(campaigns).map((campaign) => {
      const { contact_ids: _, sends: __, ...known } = campaign;
      return { ...known, cost_total: total(campaign) };
    }),
  ),
  crm.get(`${BASE}/:id/cost/`, {}, ({ company, id }) => {
    const campaign = campaignOf(company, id);
    return {
      code: campaign.code,
      cost_total: total(campaign),
      send_count: campaign.sends.length,
      sends: campaign.sends.toReversed().map(sendJson),
    };
  }),

  crm.post(
    `${BASE}/send/`,
    {
      permission: 'feature.integration_manage',
      body: {
        phone: mobile,
        template_code: text.optional(),
        channel: z.enum(['whatsapp', 'sms']),
        campaign_code: text,
      },
    },
    ({ company, body }) => {
      const campaign = company.get(campaigns).find(({ code }) => code === body.campaign_code);
      if (!campaign) throw notFound('Campaign');
      const chosen = company.get(templates).find(({ code }) => code === body.template_code);
      if (body.template_code && chosen?.approval_status !== 'approved') {
        throw new Refusal(409, 'This template is not approved.', 'template_not_approved');
      }
      return sendJson(send(company, campaign, body.channel));
    },
  ),

  crm.get(`${BASE}/:id/contacts/`, {}, ({ company, id }) => ({
    items: peopleIn(company, campaignOf(company, id)).map((contact) => ({
      id: contact.id,
      full_name: contact.full_name,
      primary_phone: contact.primary_phone ?? '',
    })),
  })),
  crm.post(
    `${BASE}/:id/contacts/import/`,
    { permission: 'feature.integration_manage', body: { csv_text: z.string() } },
    ({ company, id, body }) => {
      const people = readPeople('primary_phone,full_name', body.csv_text);
      for (const { phone } of people) mobile.parse(phone);
      const campaign = campaignOf(company, id);
      const book = company.get(contacts);
      const found = people.map(
        ({ phone, name }) => book.byPhone(phone) ?? book.create({ full_name: name, primary_phone: phone }),
      );
      campaign.contact_ids = [...new Set([...campaign.contact_ids, ...found.map((contact) => contact.id)])];
      return { imported: found.length };
    },
  ),

  crm.post(
    `${BASE}/:id/send-segment/`,
    { permission: 'feature.integration_manage', body: {} },
    ({ company, id }) => {
      const campaign = campaignOf(company, id);
      return { sent: peopleIn(company, campaign).map(() => send(company, campaign)).length };
    },
  ),
];
