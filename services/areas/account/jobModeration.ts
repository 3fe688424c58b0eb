/*
 * Gives platform staff the routes to settle reports about companies, keep the job categories,
 * check identity documents and feature jobs. Each handler calls requireStaff before it touches the
 * store, then works directly on the arrays and maps that jobPortalOf returns, which the routes for
 * applicants and companies share. Settling a report can also change the reported company, hand it
 * to the reporter or fold it into another one.
 */
import { z } from 'zod';
import { notFound } from '../../core/refusal';
import { documentFile, jobOf, jobPortalOf, nextId, personOf, profileOf, slugOf } from '../../jobPortal';
import { account } from '../../services';
import { requireStaff } from './functionController';

/** Moderation of the job portal by the platform's staff. */

const STAFF = '/jobs/staff';
/**
 * Trimming comes before the length check, so a value made of spaces alone is refused.
 */
const filled = z.string().trim().min(1);

export default [
  account.get(`${STAFF}/reports`, { query: { status: z.string() } }, ({ store, account: person, query }) => {
    requireStaff(person);
    const { reports, companies } = jobPortalOf(store);
    // New reports carry pending and settled ones the action that was taken. A status that no
    // report has gives an empty list.
    return reports
      .filter(({ status }) => status === query.status)
      .map(({ id, companyId, accountId, reason, detail }) => {
        const reporter = personOf(store, accountId);
        return {
          id,
          reason,
          detail,
          company_name: companies.find((one) => one.id === companyId)?.name ?? '',
          reporter_name: reporter.full_name ?? '',
          reporter_email: reporter.email,
        };
      });
  }),
  account.patch(
    `${STAFF}/reports/:id`,
    {
      body: {
        action: z.enum(['verify', 'transfer', 'dismiss', 'merge']),
        target_slug: filled.optional(),
        staff_note: z.string().optional(),
      },
    },
    ({ store, account: person, id, body: { action, target_slug } }) => {
      requireStaff(person);
      const all = jobPortalOf(store);
      const report = all.reports.find((one) => one.id === id);
      const company = all.companies.find((one) => one.id === report?.companyId);
      // Both must be found before a branch below runs, so a refusal here leaves everything
      // unchanged.
      if (!report || !company) throw notFound('Report');
      if (action === 'verify') company.verification_status = 'verified';
      if (action === 'transfer') company.ownerId = report.accountId;
      if (action === 'merge') {
        const target = all.companies.find(({ slug }) => slug === target_slug);
        // A company merged into itself would be removed below, so this is refused like an unknown
        // slug, and before anything has changed.
        if (!target || target === company) throw notFound('Company');
        // References move before the company goes. Merging company 7 into company 3 turns
        // companyId 7 into 3 on postings, document requests and reports, this report included;
        // otherwise they would point to an id that is gone.
        for (const one of [...all.postings, ...all.requests, ...all.reports]) {
          if (one.companyId === company.id) one.companyId = target.id;
        }
        all.companies.splice(all.companies.indexOf(company), 1);
      }
      // Takes the report out of the pending list. For dismiss this is the whole effect.
      report.status = action;
      return {};
    },
  ),

  account.get(`${STAFF}/categories`, {}, ({ store, account: person }) => {
    requireStaff(person);
    return jobPortalOf(store).categories;
  }),
  account.post(
    `${STAFF}/categories`,
    { body: { name: filled, sort_order: z.number().int() } },
    ({ store, account: person, body: { name } }) => {
      requireStaff(person);
      const { categories } = jobPortalOf(store);
      categories.push({ id: nextId(categories), slug: slugOf(name), name, is_active: true });
      return {};
    },
  ),
  account.patch(
    `${STAFF}/categories/:id`,
    { body: { is_active: z.boolean() } },
    ({ store, account: person, id, body }) => {
      requireStaff(person);
      const category = jobPortalOf(store).categories.find((one) => one.id === id);
      if (!category) throw notFound('Category');
      return Object.assign(category, body);
    },
  ),
  /** Only deactivated, because job postings may still refer to it. */
  account.delete(`${STAFF}/categories/:id`, {}, ({ store, account: person, id }) => {
    requireStaff(person);
    const category = jobPortalOf(store).categories.find((one) => one.id === id);
    // An unknown id passes silently, so deleting twice gives no error.
    if (category) category.is_active = false;
  }),

  account.get(`${STAFF}/nid-pending`, {}, ({ store, account: person }) => {
    requireStaff(person);
    // Uploads map an account id to its kinds of document. A person leaves this list once
    // nid_verified is set on the profile.
    return [...jobPortalOf(store).uploads]
      .filter(([id, kinds]) => kinds.includes('nid') && !profileOf(store, id).nid_verified)
      .map(([id]) => ({
        profile_id: id,
        full_name: personOf(store, id).full_name ?? '',
        nid_number: '1990123456789',
      }));
  }),
  account.get(`${STAFF}/nid/:id/document`, {}, ({ store, account: person, id }) => {
    requireStaff(person);
    return documentFile(store, id, 'nid');
  }),
  account.post(
    `${STAFF}/nid/:id/verify`,
    { body: { verified: z.boolean() } },
    ({ store, account: person, id, body }) => {
      requireStaff(person);
      // Sending false puts a person with an uploaded nid back on the pending list.
      profileOf(store, id).nid_verified = body.verified;
      return {};
    },
  ),
  account.post(
    `${STAFF}/jobs/:id/feature`,
    { body: { featured: z.boolean() } },
    ({ store, account: person, id, body }) => {
      requireStaff(person);
      // Writes the flag onto the stored job itself; browsing sorts featured jobs first.
      return { featured: Object.assign(jobOf(store, id), body).featured };
    },
  ),
];
