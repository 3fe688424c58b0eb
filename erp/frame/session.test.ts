import { expect, test } from 'vitest';
import { isSameOwner, useSession } from './session';

const token = (claims: object) => `h.${Buffer.from(JSON.stringify(claims)).toString('base64url')}.s`;
const honey = { schema_name: 'honey', module_code: 'ACC' };
const paper = { schema_name: 'paper', module_code: 'ACC' };
const rima = token({ brimvale_account_id: 7, entitlements: [honey] });

test.each([
  ['same business', { brimvale_account_id: 7, entitlements: [honey] }, true],
  ['no business', { brimvale_account_id: 7, entitlements: [] }, true],
  ['another business', { brimvale_account_id: 7, entitlements: [paper] }, false],
  ['another user', { brimvale_account_id: 8, entitlements: [honey] }, false],
])('detects whether a new token has the same user and business: %s', (_, claims, isSame) => {
  useSession.getState().start({ access: rima, refresh: 'r1' });
  expect(isSameOwner(rima, token(claims))).toBe(isSame);
});
