import { z } from 'zod';
import { day } from '../core/fields';
import { notFound } from '../core/refusal';
import { type Asset, assets, monthsUsed, totalAssets, writtenOff } from '../erp/assets';
import { findInTenant } from '../erp/books';
import { today } from '../erp/days';
import { inCompany } from '../erp/fields';
import { amortized, costOfLease, type Lease, leases, owedOnLease } from '../erp/leases';
import { moneyText } from '../erp/money';
import { erp } from '../services';

/** What the company owns or rents for years. */

const assetRecord = (asset: Asset) => {
  const { posted_months, cost, salvage, ...rest } = asset;
  const gone = asset.status === 'disposed';
  const months = gone ? posted_months : Math.max(posted_months, monthsUsed(asset, today()));
  const live = writtenOff(asset, months);
  return {
    ...rest,
    cost: moneyText(cost),
    salvage: moneyText(salvage),
    accum_depreciation: moneyText(writtenOff(asset, posted_months)),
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

  erp.get('/assets/:id/', {}, ({ id, ...caller }) => assetRecord(findInTenant(caller, assets, id).record)),

  erp.get(
    '/leases/',
    { query: { ...inCompany, status: z.enum(['draft', 'active', 'terminated']).optional() } },
    ({ books, query }) =>
      books(query.company_id)
        .get(leases)
        .filter(({ status }) => !query.status || status === query.status)
        .map(leaseRecord),
  ),

  erp.get('/leases/:id/', { query: inCompany }, ({ books, id, query }) => {
    const lease = books(query.company_id)
      .get(leases)
      .find((one) => one.id === id);
    if (!lease) throw notFound('Lease');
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
];
