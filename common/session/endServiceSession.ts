import { localStore } from '../device/storage';
import { decodeJwtPayload } from './jwt';
import { type Call, LOGOUT, queueLogout, sendLogoutOnce } from './pendingLogouts';
import { type Program, PUSH_TOKEN_KEYS, type TokenProgram } from './personalKeys';
import { REFRESH_KEYS, TOKEN_KEYS } from './sharedKeys';

/** Notifies a program's service that its login ends. Has to run before the tokens are removed from storage. */
export function endServiceSession(program: Program): void {
  if (program === 'account') queueLogout({ calls: [LOGOUT] });
  else endTokenSession(program);
}

function endTokenSession(program: TokenProgram): void {
  const access = localStore.get(TOKEN_KEYS[program]);
  if (!access) return;
  const login = { program, access, refresh: localStore.get(REFRESH_KEYS[program]) ?? '' };
  const logout = logoutCalls(program, access);
  const device = program === 'customer' && localStore.get(PUSH_TOKEN_KEYS.customer);
  // With a registered device it is repeated until it succeeds, or the next person gets this one's messages. Without one
  // a single attempt is enough, as the tokens are deleted here.
  if (device)
    queueLogout({ login, calls: [['DELETE', '/customer/api/v1/devices/', { token: device }], ...logout] });
  else sendLogoutOnce({ login, calls: logout });
}

function logoutCalls(program: TokenProgram, access: string): Call[] {
  if (program === 'merchant') return [['POST', '/crm/api/v1/auth/logout/', {}]];
  if (program === 'customer') return [['POST', '/customer/api/v1/auth/logout/']];
  const sid = decodeJwtPayload(access)?.sid;
  return sid ? [['POST', `/erp/api/gateway/sessions/${sid}/revoke`]] : [];
}
