import { z } from 'zod';
import { today } from '../../../common/values/days';
import { day } from '../../core/fields';
import { notFound, Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { accountFor, accountOf, defaultBankAccount } from '../../erp/accounts';
import {
  type Asset,
  assets,
  depreciationAfter,
  monthsUsed,
  registerAsset,
  registrationFields,
  requireSalvage,
  totalAssets,
} from '../../erp/assets';
import { findInTenant } from '../../erp/books';
import { disposeAsset, runDepreciation } from '../../erp/depreciation';
import { forCompany, id, inCompany, nonEmptyText } from '../../erp/fields';
import { post, requireMoney } from '../../erp/journal';
import {
  addLease,
  amortizedAmount,
  amortizeLeases,
  commenceLease,
  costOfLease,
  type Lease,
  leases,
  owedOnLease,
  terminateLease,
} from '../../erp/leases';
import { moneyField, moneyText } from '../../erp/money';
import { startedPeriodOf } from '../../erp/periods';
import { badFields } from '../../erp/refusals';
import { erp } from '../../services';

/** Fixed assets and leases. */

const assetRecord = (asset: Asset) => {
  const { depreciated, cost, salvage, client_uuid: _, ...rest } = asset;
  const isDisposed = asset.status === 'disposed';
  const depreciation = Math.max(
    depreciated,
    isDisposed ? 0 : depreciationAfter(asset, monthsUsed(asset, today())),
  );
  return {
    ...rest,
    cost: moneyText(cost),
    salvage: moneyText(salvage),
    accum_depreciation: moneyText(depreciated),
    accumulated_depreciation_live: moneyText(depreciation),
    nbv: moneyText(isDisposed ? 0 : cost - depreciation),
  };
};

const leaseRecord = (lease: Lease) => {
  const { schedule: _, ...rest } = lease;
  return {
    ...rest,
    monthly_payment: moneyText(lease.monthly_payment),
    rou_cost: moneyText(costOfLease(lease)),
    accum_amortization: moneyText(amortizedAmount(lease)),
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

const permission = 'asset.manage';

export default [
  erp.get(
    '/assets/total-assets/',
    { query: { ...inCompany, as_of: day.optional() } },
    ({ booksOf, query }) => ({
      as_of: query.as_of ?? today(),
      total_assets: moneyText(totalAssets(booksOf(query.company_id), query.as_of)),
    }),
  ),

  erp.get(
    '/assets/',
    { query: { ...inCompany, status: z.enum(['active', 'disposed']).optional() } },
    ({ booksOf, query }) =>
      booksOf(query.company_id)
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
    ({ booksOf, query }) =>
      booksOf(query.company_id)
        .get(leases)
        .filter(({ status }) => !query.status || status === query.status)
        .map(leaseRecord),
  ),

  erp.get('/leases/:id/', { query: inCompany }, ({ booksOf, id: leaseId, query }) => {
    const lease = leaseOf(booksOf(query.company_id), leaseId);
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
      permission,
      body: {
        ...forCompany,
        description: nonEmptyText,
        cost: moneyField,
        salvage: moneyField.optional(),
        useful_life: z.number().int().positive(),
        start_date: day,
        offset_account_id: id,
        category_id: id.nullable(),
        client_uuid: nonEmptyText,
      },
    },
    ({ booksOf, user, body }) => {
      const books = booksOf(body.company_id);
      const existing = books.get(assets).find(({ client_uuid }) => client_uuid === body.client_uuid);
      if (existing) return assetRecord(existing);
      const { cost, salvage = 0, description: name, start_date: start_on } = body;
      if (cost <= 0) throw badFields({ cost: 'Amount must be greater than zero.' });
      requireSalvage(cost, salvage);
      const offset = accountOf(books, body.offset_account_id, 'offset_account_id').id;
      requireMoney(books, offset, cost);
      const entry = post(
        books,
        [
          { account_id: accountFor(books, 'fixed_assets').id, amount: cost },
          { account_id: offset, amount: -cost },
        ],
        { type: 'asset', id: null, date: start_on, memo: name, by: user.person.id },
      );
      const registration = { name, salvage, start_on, life_months: body.useful_life };
      const asset = registerAsset(books, cost, registration, { journal_entry_id: entry.id });
      return assetRecord(Object.assign(asset, { client_uuid: body.client_uuid }));
    },
  ),

  erp.patch(
    '/assets/:id/',
    { permission, body: registrationFields.extend(forCompany) },
    ({ booksOf, id: assetId, body: { company_id, ...change } }) => {
      const asset = activeAsset(booksOf(company_id), assetId);
      requireSalvage(asset.cost, change.salvage);
      return assetRecord(Object.assign(asset, change));
    },
  ),

  erp.post(
    '/assets/:id/dispose/',
    {
      permission,
      body: { ...forCompany, disposed_at: day, proceeds: moneyField, proceeds_account_id: id.nullable() },
    },
    ({ booksOf, user, id: assetId, body: { company_id, ...body } }) => {
      const books = booksOf(company_id);
      const asset = activeAsset(books, assetId);
      if (body.proceeds > 0 && body.proceeds_account_id === null) {
        throw badFields({ proceeds_account_id: 'Choose where the money went.' });
      }
      disposeAsset(books, asset, body, user.person.id);
      return assetRecord(asset);
    },
  ),

  erp.post(
    '/assets/run-depreciation/',
    { permission, body: { ...forCompany, period_id: id.nullable() } },
    ({ booksOf, user, body }) => {
      const books = booksOf(body.company_id);
      const until = body.period_id === null ? today() : startedPeriodOf(books, body.period_id).ends_on;
      return { posted_count: runDepreciation(books, until, user.person.id) };
    },
  ),

  erp.post(
    '/leases/',
    {
      permission,
      body: {
        ...forCompany,
        name: nonEmptyText,
        monthly_payment: moneyField,
        term_months: z.number().int().min(1).max(600),
        annual_discount_rate: z.string().regex(/^\d+(\.\d{1,8})?$/),
        start_on: day,
        end_on: day.nullable(),
        note: z.string(),
      },
    },
    ({ booksOf, body: { company_id, ...fields } }) => leaseRecord(addLease(booksOf(company_id), fields)),
  ),

  erp.post(
    '/leases/:id/commence/',
    { permission, body: forCompany },
    ({ booksOf, user, id: leaseId, body }) => {
      const books = booksOf(body.company_id);
      const lease = leaseOf(books, leaseId);
      if (lease.status !== 'draft') throw new Refusal(409, 'This lease has begun already.');
      commenceLease(books, lease, user.person.id);
      return leaseRecord(lease);
    },
  ),

  erp.post(
    '/leases/:id/terminate/',
    { permission, body: forCompany },
    ({ booksOf, user, id: leaseId, body }) => {
      const books = booksOf(body.company_id);
      const lease = leaseOf(books, leaseId);
      if (lease.status !== 'active') throw new Refusal(409, 'Only an active lease can be terminated.');
      terminateLease(books, lease, today(), user.person.id);
      return leaseRecord(lease);
    },
  ),

  erp.post(
    '/leases/run-amortization/',
    { permission, body: { ...forCompany, period_id: id.optional(), through: day.optional() } },
    ({ booksOf, user, body }) => {
      const books = booksOf(body.company_id);
      const until =
        body.through ??
        (body.period_id === undefined ? today() : startedPeriodOf(books, body.period_id).ends_on);
      const activeLeases = books.get(leases).filter(({ status }) => status === 'active');
      return {
        posted_count: amortizeLeases(books, activeLeases, until, defaultBankAccount(books), user.person.id),
      };
    },
  ),
];
