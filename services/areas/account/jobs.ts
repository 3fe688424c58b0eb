/*
 * Serves both sides of the job portal from the shared arrays and maps of jobPortalOf. A company
 * owner posts jobs, applicants browse and apply, and the owner then reads the applications and
 * moves their status. Documents take a separate path: the company files a request, the applicant
 * approves or declines it, and hasDocumentAccess decides on each download. Routes under a
 * company's slug find it through ownCompany with the caller's id, except for reporting, which is
 * meant for people other than the owner too. Applicants' own routes filter by the account id
 * instead.
 */
import { z } from 'zod';
import { int, text } from '../../core/fields';
import { notFound } from '../../core/refusal';
import {
  applicantJson,
  applicationOf,
  documentFile,
  employmentOf,
  hasDocumentAccess,
  jobListItemJson,
  jobOf,
  jobPortalOf,
  nextId,
  ownCompany,
  personOf,
  postingJson,
  profileOf,
  refuseDuplicate,
  slugOf,
} from '../../jobPortal';
import { account } from '../../services';

/** The job portal, for applicants and for companies. */

const words = z.string();
/**
 * Trims first and then checks the length, so three spaces count as empty and are refused.
 */
const filled = z.string().trim().min(1);
/**
 * The kinds of document that can be requested, granted and downloaded. The profile has one preauth
 * flag for each, so a new kind needs a flag there and a column in the grants list as well.
 */
const kinds = z.enum(['cv', 'nid', 'docs']);
const mode = z.enum(['physical', 'remote', 'hybrid']);
/**
 * Accepts zero and null, but no negative number.
 */
const bound = z.number().nonnegative().nullable();
/**
 * The caller's own profile. Routes built on it take the account from the session rather than an id
 * from the path.
 */
const ME = '/jobs/profile/me';
const OF_COMPANY = '/jobs/companies/:slug';

export default [
  account.get(ME, {}, ({ store, account: { id } }) => profileOf(store, id)),
  account.patch(
    ME,
    {
      body: {
        headline: words,
        summary: words,
        skills: z.array(filled),
        years_experience: z.number().nonnegative().nullable(),
        location: words,
        education: words,
        phone: words,
        open_to_work: z.boolean(),
        nid_verified: z.boolean(),
        preauth_cv: z.boolean(),
        preauth_nid: z.boolean(),
        preauth_docs: z.boolean(),
      },
    },
    // Users can't mark their own identity as verified.
    ({ store, account: { id }, body: { nid_verified: _, ...changes } }) =>
      Object.assign(profileOf(store, id), changes),
  ),
  account.get(`${ME}/employment`, {}, ({ store, account: { id } }) => employmentOf(store, id)),
  account.post(
    `${ME}/experiences`,
    { body: { company_name: filled, title: filled, work_mode: mode, is_current: z.boolean() } },
    ({ store, account: { id }, body: { company_name, title, is_current } }) => {
      const { experiences, companies } = jobPortalOf(store);
      refuseDuplicate(
        companies.some(({ name }) => name.toLowerCase() === company_name.toLowerCase()),
        'A company of this name',
      );
      experiences.push({ id: nextId(experiences), accountId: id, company_name, title, is_current });
      return {};
    },
  ),
  account.get('/jobs/profiles/:id', {}, ({ store, id }) => {
    // Looks in the map first, so an account without a stored profile is answered as not found
    // before profileOf is reached.
    if (!jobPortalOf(store).profiles.has(id)) throw notFound('Profile');
    // The rest pattern shows whatever isn't named here. A new private field of the profile must be
    // added to this list, or it appears to other accounts.
    const { phone: _, preauth_cv, preauth_nid, preauth_docs, ...shown } = profileOf(store, id);
    return { ...shown, full_name: personOf(store, id).full_name ?? '', photo: '' };
  }),
  account.get('/jobs/profiles/:id/employment', {}, ({ store, id }) => employmentOf(store, id)),

  account.get('/jobs/categories', {}, ({ store }) =>
    jobPortalOf(store).categories.filter(({ is_active }) => is_active),
  ),
  account.get(
    '/jobs/browse',
    { query: { category: text.optional(), q: text.optional() } },
    ({ store, query }) => {
      const all = jobPortalOf(store);
      // An unknown slug leaves this undefined. The filter below still sees that a category was
      // asked for, so the result is empty rather than the full list.
      const category = all.categories.find(({ slug }) => slug === query.category)?.id;
      // Without a search text this is an empty string, which is contained in any text, so the
      // search then filters nothing out.
      const searchText = query.q?.toLowerCase() ?? '';
      // Open jobs are turned into list items before the search, because the company's name is
      // searched too and comes from that step. Featured jobs come first, then higher ids: jobs 5,
      // 3 (featured) and 7 come out as 3, 7, 5. The sort works on the new array from filter, so
      // the stored order stays as it is.
      return all.postings
        .filter((job) => job.status === 'open' && (!query.category || job.category === category))
        .map((job) => jobListItemJson(all, job))
        .filter((job) =>
          `${job.title} ${job.company_name} ${job.description}`.toLowerCase().includes(searchText),
        )
        .sort((one, other) => Number(other.featured) - Number(one.featured) || other.id - one.id);
    },
  ),
  account.get('/jobs/browse/:id', {}, ({ store, account: person, id }) => {
    const all = jobPortalOf(store);
    const job = jobOf(store, id);
    const company = all.companies.find((one) => one.id === job.companyId);
    const applications = all.applications.filter(({ jobId }) => jobId === id);
    // Found among all applications for the job, so applicants learn their own status although the
    // list of applicants stays empty for them.
    const mine = applications.find(({ accountId }) => accountId === person.id);
    return {
      ...jobListItemJson(all, job),
      company_slug: company?.slug ?? '',
      // Only the owner of the company sees the applications.
      applicants: company?.ownerId === person.id ? applications.map((one) => applicantJson(store, one)) : [],
      has_applied: mine !== undefined,
      my_status: mine?.status ?? '',
    };
  }),
  account.post(
    '/jobs/browse/:id/apply',
    { body: { cover_note: words } },
    ({ store, account: person, id, body }) => {
      const { applications } = jobPortalOf(store);
      const job = jobOf(store, id);
      // Closed jobs can still be opened by id, but applying to one is answered as if it didn't
      // exist.
      if (job.status === 'closed') throw notFound('Job');
      // One application for each account and job. The status plays no part, so a rejected
      // applicant can't apply to the same job again.
      refuseDuplicate(
        applications.some((one) => one.jobId === id && one.accountId === person.id),
        'Your application',
      );
      // The fixed fields come after the body, so nothing sent by the applicant could replace the
      // id, the account or the first status.
      applications.push({
        ...body,
        id: nextId(applications),
        jobId: id,
        accountId: person.id,
        status: 'submitted',
      });
      return {};
    },
  ),
  account.post(
    '/jobs/browse/:id/save',
    { body: { save: z.boolean().optional() } },
    ({ store, account: person, id, body }) => {
      const { saved } = jobPortalOf(store);
      // Account and job form one key: account 4 saving job 12 gives 4:12. The list of saved jobs
      // builds the same string, so both places must change together.
      const key = `${person.id}:${jobOf(store, id).id}`;
      // Without a value in the body the route toggles; with one it sets that state, so repeating
      // the request changes nothing. For a job already saved, an empty body removes it and save:
      // true keeps it.
      const isSaved = body.save ?? !saved.has(key);
      if (isSaved) saved.add(key);
      else saved.delete(key);
      return { saved: isSaved };
    },
  ),
  account.get(`${ME}/saved`, {}, ({ store, account: person }) => {
    const all = jobPortalOf(store);
    // Follows the order of the postings, not the order in which they were saved. Closed jobs stay
    // in the list.
    return all.postings
      .filter(({ id }) => all.saved.has(`${person.id}:${id}`))
      .map((job) => jobListItemJson(all, job));
  }),

  account.get(`${ME}/alerts`, {}, ({ store, account: { id } }) => {
    const { alerts, categories } = jobPortalOf(store);
    // Leaves out the account id and looks up the category's name at reading time, so a renamed
    // category shows its new name. An alert without a category gets an empty name.
    return alerts
      .filter(({ accountId }) => accountId === id)
      .map(({ accountId: _, ...alert }) => ({
        ...alert,
        category_name: categories.find((one) => one.id === alert.category)?.name ?? '',
      }));
  }),
  account.post(
    `${ME}/alerts`,
    { body: { keyword: filled.optional(), category: z.number().int().optional() } },
    ({ store, account: { id }, body: { keyword = '', category = null } }) => {
      const { alerts, categories } = jobPortalOf(store);
      // Built without the account id so that the same object can serve as the answer; the id is
      // added just for the stored copy. A missing keyword becomes an empty string and a missing
      // category null.
      const alert = { id: nextId(alerts), keyword, category };
      alerts.push({ ...alert, accountId: id });
      return { ...alert, category_name: categories.find((one) => one.id === category)?.name ?? '' };
    },
  ),
  account.delete(`${ME}/alerts`, { query: { id: int } }, ({ store, account: person, query }) => {
    const { alerts } = jobPortalOf(store);
    // Both the id and the owner must match, so another account's alert is treated like one that
    // doesn't exist.
    const place = alerts.findIndex(({ id, accountId }) => id === query.id && accountId === person.id);
    // The check matters because findIndex gives -1 for no match, and splice would take that as the
    // last alert and remove it.
    if (place >= 0) alerts.splice(place, 1);
  }),

  account.get('/jobs/companies', {}, ({ store, account: { id } }) =>
    jobPortalOf(store)
      .companies.filter(({ ownerId }) => ownerId === id)
      .map(({ ownerId: _, ...company }) => company),
  ),
  account.post(
    '/jobs/companies',
    { body: { name: filled, location: words } },
    ({ store, account: { id }, body }) => {
      const { companies } = jobPortalOf(store);
      // Companies are found by slug in the paths, so slugs must stay unique. Two names that differ
      // in spelling but give the same slug count as duplicates.
      const slug = slugOf(body.name);
      refuseDuplicate(
        companies.some((one) => one.slug === slug),
        'A company of this name',
      );
      companies.push({
        ...body,
        slug,
        id: nextId(companies),
        ownerId: id,
        verification_status: 'unverified',
      });
      return {};
    },
  ),
  account.post(`${OF_COMPANY}/verify-request`, { body: {} }, ({ store, account: { id }, params }) => {
    ownCompany(store, id, params.slug).verification_status = 'requested';
    return {};
  }),
  account.get(`${OF_COMPANY}/jobs`, {}, ({ store, account: { id }, params }) => {
    const company = ownCompany(store, id, params.slug);
    const all = jobPortalOf(store);
    // Newest first, as postings are appended. The reversal in place is harmless to the stored
    // postings because filter and map have already made a new array.
    return all.postings
      .filter(({ companyId }) => companyId === company.id)
      .map((job) => postingJson(all, job))
      .reverse();
  }),
  account.get(`${OF_COMPANY}/stats`, {}, ({ store, account: { id }, params }) => {
    const company = ownCompany(store, id, params.slug);
    const { postings, applications } = jobPortalOf(store);
    // The applicants' total below counts applications, not people: someone who applied to two of
    // these jobs counts twice.
    const own = postings.filter(({ companyId }) => companyId === company.id);
    return {
      postings_total: own.length,
      postings_open: own.filter(({ status }) => status === 'open').length,
      applicants_total: applications.filter(({ jobId }) => own.some((job) => job.id === jobId)).length,
    };
  }),
  account.post(
    `${OF_COMPANY}/jobs`,
    {
      body: {
        title: filled,
        description: words,
        requirements: words,
        location: words,
        work_mode: mode,
        shift: z.enum(['day', 'night', 'flexible']),
        salary_min: bound,
        salary_max: bound,
        deadline: z.iso.date().nullable(),
        category: z.number().int().nullable(),
      },
    },
    ({ store, account: { id }, params, body }) => {
      const company = ownCompany(store, id, params.slug);
      const { postings } = jobPortalOf(store);
      // Status and featured come after the body, so a new job starts open and not featured;
      // featuring is left to the staff's route.
      postings.push({
        ...body,
        id: nextId(postings),
        companyId: company.id,
        status: 'open',
        featured: false,
      });
      return {};
    },
  ),
  account.patch(
    `${OF_COMPANY}/jobs/:id`,
    { body: { status: z.literal('closed') } },
    ({ store, account: person, params, id, body }) => {
      const company = ownCompany(store, person.id, params.slug);
      const job = jobOf(store, id);
      // Owning the company in the path isn't enough, since the job id is given separately. Without
      // this check an owner could close another company's job.
      if (job.companyId !== company.id) throw notFound('Job');
      // The body can hold nothing but the status closed, so this route can't open a job again.
      return postingJson(jobPortalOf(store), Object.assign(job, body));
    },
  ),
  account.get(`${OF_COMPANY}/jobs/:id/applicants`, {}, ({ store, account: person, params, id }) => {
    const company = ownCompany(store, person.id, params.slug);
    // The same check as for closing a job, needed here because the answer holds applicants' e-mail
    // addresses and phone numbers.
    if (jobOf(store, id).companyId !== company.id) throw notFound('Job');
    return jobPortalOf(store)
      .applications.filter(({ jobId }) => jobId === id)
      .map((one) => ({
        ...applicantJson(store, one),
        email: personOf(store, one.accountId).email,
        phone: profileOf(store, one.accountId).phone,
        cover_note: one.cover_note,
        status: one.status,
      }));
  }),
  account.patch(
    '/jobs/applications/:id',
    { body: { status: z.enum(['submitted', 'reviewing', 'shortlisted', 'rejected', 'accepted']) } },
    ({ store, account: person, id, body }) => {
      const all = jobPortalOf(store);
      // The path names no company, so it is worked out backwards: application id to posting,
      // posting to company. If application 9 belongs to job 5 and job 5 to company 2, company 2 is
      // found. An unknown application leaves the job undefined, and then no company matches.
      const company = all.companies.find((one) => {
        const job = all.postings.find(({ id: jobId }) =>
          all.applications.some((application) => application.id === id && application.jobId === jobId),
        );
        return one.id === job?.companyId;
      });
      // The caller's id is checked against the company found above by passing its slug to
      // ownCompany, and the application is then looked up for that company.
      const application = applicationOf(store, ownCompany(store, person.id, company?.slug), id);
      application.status = body.status;
      return { status: application.status };
    },
  ),

  account.get(`${OF_COMPANY}/applications/:id/doc-status`, {}, ({ store, account: person, params, id }) => {
    const company = ownCompany(store, person.id, params.slug);
    const { accountId } = applicationOf(store, company, id);
    const { requests, uploads } = jobPortalOf(store);
    // An account that has no entry in uploads counts as having uploaded nothing.
    const hasUploaded = (kind: 'cv' | 'nid') => uploads.get(accountId)?.includes(kind) ?? false;
    // Looks for a request from this company to this applicant that is still unanswered. The page
    // gets its id, or null if there is none.
    const pending = requests.find(
      (one) => one.companyId === company.id && one.accountId === accountId && one.status === 'pending',
    );
    // Uploaded and granted are independent: a document may exist without access to it, and access
    // may be granted before anything is uploaded.
    return {
      cv_uploaded: hasUploaded('cv'),
      cv_granted: hasDocumentAccess(store, company.id, accountId, 'cv'),
      nid_uploaded: hasUploaded('nid'),
      nid_granted: hasDocumentAccess(store, company.id, accountId, 'nid'),
      pending_request_id: pending?.id ?? null,
    };
  }),
  account.get(
    `${OF_COMPANY}/applications/:id/documents/:kind`,
    {},
    ({ store, account: person, params, id }) => {
      const company = ownCompany(store, person.id, params.slug);
      const { accountId } = applicationOf(store, company, id);
      // The kind comes from the path, which no schema on this route checks, so it is parsed here
      // and anything but cv, nid or docs throws.
      const kind = kinds.parse(params.kind);
      // Access is decided again on each download, from the company, the applicant and the kind. A
      // refusal looks the same as a missing document.
      if (!hasDocumentAccess(store, company.id, accountId, kind)) throw notFound('Document');
      return documentFile(store, accountId, kind);
    },
  ),
  account.post(
    `${OF_COMPANY}/doc-requests`,
    {
      body: {
        account_id: z.number().int(),
        docs: z.array(kinds).min(1),
        job_id: z.number().int().optional(),
      },
    },
    ({ store, account: { id }, params, body }) => {
      const company = ownCompany(store, id, params.slug);
      const { requests } = jobPortalOf(store);
      // Compares company, account and pending status but not the kinds asked for. While one
      // request is open, a second one is accepted without being stored, and the first keeps its
      // own list of documents.
      const isSameRequest = (one: (typeof requests)[number]) =>
        one.companyId === company.id && one.accountId === body.account_id && one.status === 'pending';
      if (!requests.some(isSameRequest)) {
        requests.push({
          id: nextId(requests),
          companyId: company.id,
          accountId: personOf(store, body.account_id).id,
          docs: body.docs,
          status: 'pending',
        });
      }
      return {};
    },
  ),
  account.get(`${ME}/doc-requests`, {}, ({ store, account: { id } }) => {
    const { requests, companies } = jobPortalOf(store);
    return requests
      .filter(({ accountId }) => accountId === id)
      .map((one) => ({
        id: one.id,
        company_name: companies.find((company) => company.id === one.companyId)?.name ?? '',
        job_title: '',
        docs: one.docs,
        status: one.status,
      }));
  }),
  account.patch(
    '/jobs/doc-requests/:id',
    { body: { status: z.enum(['approved', 'declined']) } },
    ({ store, account: person, id, body }) => {
      // Matching the account id lets just the person who was asked answer the request.
      const request = jobPortalOf(store).requests.find((one) => one.id === id && one.accountId === person.id);
      // Covers a missing request as well as one already answered, so an answer can't be changed
      // through this route.
      if (request?.status !== 'pending') throw notFound('Request');
      request.status = body.status;
      return {};
    },
  ),
  account.get(`${ME}/doc-grants`, {}, ({ store, account: { id } }) => {
    const { requests, companies } = jobPortalOf(store);
    const { preauth_cv, preauth_nid, preauth_docs } = profileOf(store, id);
    // A company name of null marks the row that stands for all companies.
    const forAll = {
      company_name: null,
      grant_cv: preauth_cv,
      grant_nid: preauth_nid,
      grant_docs: preauth_docs,
    };
    // The row for all companies comes first and is left out if no flag is set. With just
    // preauth_cv set and one approved request for nid, the list has two rows: null with grant_cv,
    // then the company with grant_nid.
    return [
      ...(preauth_cv || preauth_nid || preauth_docs ? [forAll] : []),
      ...requests
        .filter(({ accountId, status }) => accountId === id && status === 'approved')
        .map(({ companyId, docs }) => ({
          company_name: companies.find((company) => company.id === companyId)?.name ?? '',
          grant_cv: docs.includes('cv'),
          grant_nid: docs.includes('nid'),
          grant_docs: docs.includes('docs'),
        })),
    ];
  }),
  account.post(
    `${OF_COMPANY}/report`,
    { body: { reason: z.enum(['duplicate_name', 'fraud', 'claim_ownership', 'other']), detail: words } },
    ({ store, account: { id }, params, body }) => {
      const { reports, companies } = jobPortalOf(store);
      // Searches all companies instead of using ownCompany, because the reporter usually doesn't
      // own the company, as with a claim of ownership.
      const company = companies.find(({ slug }) => slug === params.slug);
      if (!company) throw notFound('Company');
      // Pending is the status from which staff pick up reports. The reporter's account id is kept
      // because a transfer makes that account the owner.
      reports.push({ ...body, id: nextId(reports), companyId: company.id, accountId: id, status: 'pending' });
      return {};
    },
  ),
];
