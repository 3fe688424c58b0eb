import { z } from 'zod';
import { minutesAgo } from '../../../core/days';
import { text } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import { type Store, sampleTable } from '../../../core/store';
import { byId } from '../../../crm/byId';
import { nonEmptyText } from '../../../crm/fields';
import { colleague } from '../../../crm/staff/staff';
import { userHasPermission } from '../../../crm/userPermissions';
import type { Member } from '../../../people';
import { crm } from '../../../services';

/** Bug reports by staff. */

const REPORT_STATUSES = ['open', 'in_progress', 'solved', 'wontfix'] as const;

interface Report {
  id: number;
  title: string;
  description: string;
  page_url: string;
  status: (typeof REPORT_STATUSES)[number];
  resolution_note: string;
  reporter_user_id: number;
  created_at: string;
}

const reports = sampleTable((): Report[] => [
  report(1, 3, 'Phone numbers copied with a blank', '/orders', 'solved', 9000),
  report(2, 4, 'Label does not fit the sticker', '/orders/20950', 'in_progress', 1700),
  report(3, 3, 'Search finds no Bengali names', '/contacts', 'open', 90),
]);

function report(
  id: number,
  reporter_user_id: number,
  title: string,
  page_url: string,
  status: Report['status'],
  minutes: number,
): Report {
  const resolution_note = status === 'solved' ? 'Mended this morning.' : '';
  const created_at = minutesAgo(minutes);
  return { id, title, description: title, page_url, status, resolution_note, reporter_user_id, created_at };
}

const resolves = (user: Member) =>
  userHasPermission(user, 'feature.bug_reports.manage') || ['founder', 'admin'].includes(user.role);
const reportJson = (company: Store) => (one: Report) => ({
  ...one,
  reporter_name: colleague(company, one.reporter_user_id)?.full_name ?? '',
});

export default [
  crm.get(
    '/api/v1/bug-reports/',
    { query: { status: z.enum(REPORT_STATUSES).optional() } },
    ({ company, user, query }) => ({
      scope: resolves(user) ? 'all' : 'mine',
      results: company
        .get(reports)
        .filter(
          (one) =>
            (resolves(user) || one.reporter_user_id === user.user_id) &&
            (!query.status || one.status === query.status),
        )
        .map(reportJson(company))
        .reverse(),
    }),
  ),
  crm.post(
    '/api/v1/bug-reports/',
    { body: { title: nonEmptyText, description: nonEmptyText, page_url: text } },
    ({ company, user, body }) => {
      const created: Report = {
        ...body,
        id: company.next('bug-report', company.get(reports).at(-1)?.id),
        status: 'open',
        resolution_note: '',
        reporter_user_id: user.user_id,
        created_at: minutesAgo(0),
      };
      company.get(reports).push(created);
      return reportJson(company)(created);
    },
  ),
  crm.patch(
    '/api/v1/bug-reports/:id/',
    { body: { status: z.enum(REPORT_STATUSES), resolution_note: z.string().optional() } },
    ({ company, user, id, body }) => {
      if (!resolves(user)) throw new Refusal(403, 'You cannot settle reports.', 'permission_denied');
      return reportJson(company)(Object.assign(byId(company.get(reports), id, 'Report'), body));
    },
  ),
];
