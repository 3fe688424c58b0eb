import { z } from 'zod';
import { today } from '../../../common/values/days';
import { day } from '../../core/fields';
import { notFound, Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { accountFor, accountOf, usualBank } from '../../erp/accounts';
import {
  type Asset,
  assets,
  monthsUsed,
  registerAsset,
  registrationFields,
  requireSalvage,
  totalAssets,
  writtenOff,
} from '../../erp/assets';
import { findInTenant } from '../../erp/books';
import { disposeAsset, runDepreciation } from '../../erp/depreciation';
import { forCompany, id, inCompany, words } from '../../erp/fields';
import { post, requireMoney } from '../../erp/journal';
import {
  addLease,
  amortized,
  amortizeLeases,
  commenceLease,
  costOfLease,
  type Lease,
  leases,
  owedOnLease,
  terminateLease,
} from '../../erp/leases';
import { moneyField, moneyText } from '../../erp/money';
import { begunPeriodOf } from '../../erp/periods';
import { badFields } from '../../erp/refusals';
import { erp } from '../../services';

/** Fixed assets and leases. */

const assetRecord = (asset: Asset) => {
  const { depreciated, cost, salvage, client_uuid: _, ...rest } = asset;
  const gone = asset.status === 'disposed';
  const live = Math.max(depreciated, gone ? 0 : writtenOff(asset, monthsUsed(asset, today())));
  return {
    ...rest,
    cost: moneyText(cost),
    salvage: moneyText(salvage),
    accum_depreciation: moneyText(depreciated),
    accumulated_depreciation_live: moneyText(live),
    nbv: moneyText(gone ? 0 : cost - live),
  };
};

const leaseRecord = (lease: Lease) => {
  const { schedule: _, ...rest } = lease;
  return {
    ...rest,
    monthly_payment: moneyText(lease.monthly_payment),
    rou_cost: moneyText(costOfLease(lease)),
    accum_amortization: moneyText(amortized(lease)),
    liability_balance: moneyText(owedOnLease(lease)),
  };
};

function activeAsset(books: Store, assetId: number): Asset {
  const asset = books.get(assets).find((one) => one.id === assetId);
  if (!asset) throw notFound('Asset');
  if (asset.status !== 'active') throw new Refusal(409, 'This asset has been disposed of.');
  return asset;
}

function leaseOf(books: Store, leaseId: number): Lease {
  const lease = books.get(leases).find((one) => one.id === leaseId);
  if (!lease) throw notFound('Lease');
  return lease;
}

const right = 'asset.manage';

export default [
  erp.get(
    '/assets/total-assets/',
    { query: { ...inCompany, as_of: day.optional() } },
    ({ books, query }) => ({
      as_of: query.as_of ?? today(),
      total_assets: moneyText(totalAssets(books(query.company_id), query.as_of)),
    }),
  ),

  erp.get(
    '/assets/',
    { query: { ...inCompany, status: z.enum(['active', 'disposed']).optional() } },
    ({ books, query }) =>
      books(query.company_id)
        .get(assets)
        .filter(({ status }) => !query.status || status === query.status)
        .map(assetRecord),
  ),

  erp.get('/assets/:id/', {}, ({ id: assetId, ...caller }) =>
    assetRecord(findInTenant(caller, assets, assetId).record),
  ),

  erp.get(
    '/leases/',
    { query: { ...inCompany, status: z.enum(['draft', 'active', 'terminated']).optional() } },
    ({ books, query }) =>
      books(query.company_id)
        .get(leases)
        .filter(({ status }) => !query.status || status === query.status)
        .map(leaseRecord),
  ),

  erp.get('/leases/:id/', { query: inCompany }, ({ books, id: leaseId, query }) => {
    const lease = leaseOf(books(query.company_id), leaseId);
    return {
      ...leaseRecord(lease),
      schedule: lease.schedule.map(({ id: line, seq, status, ...amounts }) => ({
        id: line,
        seq,
        status,
        payment: moneyText(amounts.payment),
        interest: moneyText(amounts.interest),
        principal: moneyText(amounts.principal),
        rou_amort: moneyText(amounts.rou_amort),
        liability_end: moneyText(amounts.liability_end),
      })),
    };
  }),

  erp.post(
    '/assets/',
    {
      right,
      body: {
        ...forCompany,
        description: words,
        cost: moneyField,
        salvage: moneyField.optional(),
        useful_life: z.number().int().positive(),
        start_date: day,
        offset_account_id: id,
        category_id: id.nullable(),
        client_uuid: words,
      },
    },
    ({ books, user, body }) => {
      const own = books(body.company_id);
      const known = own.get(assets).find(({ client_uuid }) => client_uuid === body.client_uuid);
      if (known) return assetRecord(known);
      const { cost, salvage = 0, description: name, start_date: start_on } = body;
      if (cost <= 0) throw badFields({ cost: 'Amount must be greater than zero.' });
      requireSalvage(cost, salvage);
      const offset = accountOf(own, body.offset_account_id, 'offset_account_id').id;
      requireMoney(own, offset, cost);
      const entry = post(
        own,
        [
          { account_id: accountFor(own, 'fixed_assets').id, amount: cost },
          { account_id: offset, amount: -cost },
        ],
        { type: 'asset', id: null, date: start_on, memo: name, by: user.person.id },
      );
      const registration = { name, salvage, start_on, life_months: body.useful_life };
      const asset = registerAsset(own, cost, registration, { journal_entry_id: entry.id });
      return assetRecord(Object.assign(asset, { client_uuid: body.client_uuid }));
    },
  ),

  erp.patch(
    '/assets/:id/',
    { right, body: registrationFields.extend(forCompany) },
    ({ books, id: assetId, body: { company_id, ...change } }) => {
      const asset = activeAsset(books(company_id), assetId);
      requireSalvage(asset.cost, change.salvage);
      return assetRecord(Object.assign(asset, change));
    },
  ),

  erp.post(
    '/assets/:id/dispose/',
    {
      right,
      body: { ...forCompany, disposed_at: day, proceeds: moneyField, proceeds_account_id: id.nullable() },
    },
    ({ books, user, id: assetId, body: { company_id, ...body } }) => {
      const own = books(company_id);
      const asset = activeAsset(own, assetId);
      if (body.proceeds > 0 && body.proceeds_account_id === null) {
        throw badFields({ proceeds_account_id: 'Choose where the money went.' });
      }
      disposeAsset(own, asset, body, user.person.id);
      return assetRecord(asset);
    },
  ),

  erp.post(
    '/assets/run-depreciation/',
    { right, body: { ...forCompany, period_id: id.nullable() } },
    ({ books, user, body }) => {
      const own = books(body.company_id);
      const until = body.period_id === null ? today() : begunPeriodOf(own, body.period_id).ends_on;
      return { posted_count: runDepreciation(own, until, user.person.id) };
    },
  ),

  erp.post(
    '/leases/',
    {
      right,
      body: {
        ...forCompany,
        name: words,
        monthly_payment: moneyField,
        term_months: z.number().int().min(1).max(600),
        annual_discount_rate: z.string().regex(/^\d+(\.\d{1,8})?$/),
        start_on: day,
        end_on: day.nullable(),
        note: z.string(),
      },
    },
    ({ books, body: { company_id, ...given } }) => leaseRecord(addLease(books(company_id), given)),
  ),

  erp.post('/leases/:id/commence/', { right, body: forCompany }, ({ books, user, id: leaseId, body }) => {
    const own = books(body.company_id);
    const lease = leaseOf(own, leaseId);
    if (lease.status !== 'draft') throw new Refusal(409, 'This lease has begun already.');
    commenceLease(own, lease, user.person.id);
    return leaseRecord(lease);
  }),

  erp.post('/leases/:id/terminate/', { right, body: forCompany }, ({ books, user, id: leaseId, body }) => {
    const own = books(body.company_id);
    const lease = leaseOf(own, leaseId);
    if (lease.status !== 'active') throw new Refusal(409, 'Only an active lease can be terminated.');
    terminateLease(own, lease, today(), user.person.id);
    return leaseRecord(lease);
  }),

  erp.post(
    '/leases/run-amortization/',
    { right, body: { ...forCompany, period_id: id.optional(), through: day.optional() } },
    ({ books, user, body }) => {
      const own = books(body.company_id);
      const until =
        body.through ?? (body.period_id === undefined ? today() : begunPeriodOf(own, body.period_id).ends_on);
      const running = own.get(leases).filter(({ status }) => status === 'active');
      return { posted_count: amortizeLeases(own, running, until, usualBank(own), user.person.id) };
    },
  ),
];
