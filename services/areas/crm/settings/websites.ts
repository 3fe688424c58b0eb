import { z } from 'zod';
import { isoTime } from '../../../core/days';
import { type Store, sampleTable } from '../../../core/store';
import { byId } from '../../../crm/byId';
import { nonEmptyText } from '../../../crm/fields';
import { requirePermission, userHasPermission } from '../../../crm/userPermissions';
import type { Member } from '../../../people';
import { crm } from '../../../services';
import { connections } from './stores';

/** Uptime monitoring of websites. */

const ownWebsites = sampleTable(() => [
  { id: 101, name: 'Company page', url: 'https://honey.example', added_at: 0 },
]);

const QUARTER_HOUR = 15 * 60_000;

/** The company's websites and its connected stores. All are checked every 15 minutes. */
function websites(company: Store) {
  const lastLook = Math.floor(Date.now() / QUARTER_HOUR) * QUARTER_HOUR;
  const stores = company.get(connections).map(({ id, display_name, store_url, active }) => ({
    id,
    name: display_name,
    url: store_url,
    is_live: active,
    last_checked_at: isoTime(lastLook),
    last_error: active ? '' : 'No answer within 10 seconds',
    connected: true,
  }));
  const own = company.get(ownWebsites).map(({ added_at, ...site }) => ({
    ...site,
    is_live: lastLook > added_at ? true : null,
    last_checked_at: lastLook > added_at ? isoTime(lastLook) : null,
    last_error: '',
    connected: false,
  }));
  return [...stores, ...own];
}

/** Also accepts a URL without `https://`. */
const webAddress = z.string().refine((url) => URL.canParse(/^https?:/.test(url) ? url : `https://${url}`));

const MANAGING_ROLES = ['founder', 'owner', 'admin'];
const managesWebsites = (user: Member) =>
  MANAGING_ROLES.includes(user.role) || userHasPermission(user, 'feature.websites.manage');

function needManager(user: Member): void {
  if (!MANAGING_ROLES.includes(user.role)) requirePermission(user, 'feature.websites.manage');
}

export default [
  crm.get('/api/v1/websites/', {}, ({ company, user }) => ({
    results: websites(company),
    can_manage: managesWebsites(user),
  })),
  crm.post(
    '/api/v1/websites/',
    { body: { name: nonEmptyText, url: webAddress } },
    ({ company, user, body }) => {
      needManager(user);
      const id = company.next('website', 101);
      company.get(ownWebsites).push({ id, ...body, added_at: Date.now() });
      return websites(company).find((site) => site.id === id);
    },
  ),
  crm.delete('/api/v1/websites/:id/', {}, ({ company, user, id }) => {
    needManager(user);
    const all = company.get(ownWebsites);
    all.splice(all.indexOf(byId(all, id, 'Website')), 1);
  }),
];
