import { z } from 'zod';
import { int } from '../../../core/fields';
import { handoffs } from '../../../core/handoffs';
import { logins } from '../../../core/logins';
import { notFound, Refusal } from '../../../core/refusal';
import { type Store, table } from '../../../core/store';
import { staff, staffMember } from '../../../crm/staff/staff';
import { requirePermission } from '../../../crm/userPermissions';
import { accounts, companies, type Member } from '../../../people';
import { crm } from '../../../services';

/** Sign-in to the CRM, and the user's own profile and sessions. */

const pictures = table((): File[] => []);
const MAX_PICTURE_BYTES = 5_000_000;

function meRecord(store: Store, company: Store, user: Member) {
  const own = store.get(companies).find(({ tenant_id }) => tenant_id === company.tenantId);
  const { user_id, full_name, email, role, avatar_url, contact_number, about, gender } = user;
  const { designation, department, joining_date } = user;
  return {
    user_id,
    full_name,
    email,
    role,
    avatar_url,
    contact_number,
    about,
    gender,
    designation,
    department,
    joining_date,
    company_name: own?.name ?? '',
    company_logo_url: own?.logo_url ?? '',
    company_store_url: own?.store_url ?? '',
  };
}

const sameUser = (one: Record<string, unknown>, other: Record<string, unknown>) =>
  one.user_id === other.user_id && one.tenant_id === other.tenant_id;

export default [
  crm.open.get('/api/v1/sso/consume', { query: { code: z.string() } }, ({ store, request, query }) => {
    const { personId, tenantId, accountLogin } = store.get(handoffs).redeem(query.code, 'crm');
    const person = store.get(accounts).find(({ id }) => id === personId);
    const user = store
      .company(tenantId ?? 0)
      .get(staff)
      .find(({ account_id, email }) => account_id === personId || email === person?.email);
    if (!user) throw new Refusal(403, 'You are not on the staff of this company.', 'no_membership');
    if (user.status === 'inactive' || user.status === 'suspended') {
      throw new Refusal(403, 'This company has closed your access for now.', 'no_membership');
    }
    // Signing in accepts the invitation.
    user.status = 'active';
    user.account_id = personId;
    const claims = { tenant_id: tenantId, user_id: user.user_id, role: user.role };
    return store.get(logins).open('crm', claims, request, accountLogin);
  }),

  crm.open.post('/api/v1/auth/token/refresh/', { body: { refresh_token: z.string() } }, ({ store, body }) =>
    store.get(logins).refresh('crm', body.refresh_token),
  ),

  crm.get('/api/v1/auth/me/', {}, ({ store, company, user }) => meRecord(store, company, user)),

  crm.patch(
    '/api/v1/auth/me/',
    {
      body: {
        full_name: z.string().optional(),
        contact_number: z.string().optional(),
        about: z.string().optional(),
        gender: z.enum(['', 'male', 'female', 'other']).optional(),
        designation: z.string().optional(),
        department: z.string().optional(),
        joining_date: z.string().optional(),
      },
    },
    ({ store, company, user, body }) => meRecord(store, company, Object.assign(user, body)),
  ),

  crm.post(
    '/api/v1/auth/me/avatar/',
    { form: true, body: { file: z.instanceof(File), user_id: int.optional() } },
    ({ store, company, user, body: { file, user_id = user.user_id } }) => {
      if (user_id !== user.user_id) requirePermission(user, 'feature.hrm_manager');
      if (!['image/png', 'image/jpeg', 'image/webp'].includes(file.type)) {
        throw new Refusal(400, 'A photo is a PNG, JPEG or WebP picture.', 'invalid_file');
      }
      if (file.size > MAX_PICTURE_BYTES) {
        throw new Refusal(400, 'The photo is larger than 5 MB.', 'invalid_file');
      }
      const member = staffMember(company, user_id);
      member.avatar_url = `/media/staff/${company.tenantId}/${company.get(pictures).push(file)}`;
      return meRecord(store, company, member);
    },
  ),
  crm.open.get('/media/staff/:company/:id', {}, ({ store, params, id }) => {
    const picture = store.company(Number(params.company)).get(pictures)[id - 1];
    if (!picture) throw notFound('Photo');
    return new Response(picture, {
      headers: { 'Content-Type': picture.type, 'Cache-Control': 'max-age=3600' },
    });
  }),

  crm.post('/api/v1/auth/logout/', { body: {} }, ({ store, login }) => {
    store.get(logins).end(({ id }) => id === login.id);
    return {};
  }),

  crm.post('/api/v1/auth/logout-all/', { body: {} }, ({ store, login }) => {
    store
      .get(logins)
      .end((one) => one.service === 'crm' && sameUser(one.claims, login.claims) && one.id !== login.id);
    return {};
  }),

  crm.get('/api/v1/auth/sessions/', {}, ({ store, login }) => ({
    items: store
      .get(logins)
      .list((one) => one.service === 'crm' && sameUser(one.claims, login.claims))
      .map(({ id, device, ip, lastSeenAt }) => ({
        id,
        device_label: device,
        ip,
        last_seen_at: lastSeenAt,
        current: id === login.id,
      })),
  })),

  crm.delete('/api/v1/auth/sessions/:id/', {}, ({ store, login, id }) => {
    const isOwn = (one: typeof login) => one.id === id && sameUser(one.claims, login.claims);
    if (store.get(logins).list(isOwn).length === 0) throw notFound('Session');
    store.get(logins).end(isOwn);
  }),

  crm.get('/api/v1/auth/me/login-history/', { query: { limit: int } }, ({ store, login, query }) => ({
    items: store
      .get(logins)
      .list((one) => one.service === 'crm' && sameUser(one.claims, login.claims))
      .map(({ id, device, ip, startedAt }) => ({
        id,
        success: true,
        failure_reason: '',
        device_label: device,
        ip,
        occurred_at: startedAt,
      }))
      .reverse()
      .slice(0, query.limit),
  })),
];
