import { expect, test } from 'vitest';
import type { CrmMatch, LinkSuggestions } from '../../frame/accountRecord';
import { sampleAccount as account, sampleModule as module } from '../../shared/products/sampleRecords';
import { buildProductDetail, isWorkspaceChoice, mainAction } from './productDetail';

const match = (tenant_id: number): CrmMatch => ({
  tenant_id,
  company_name: '',
  tenant_code: '',
  crm_user_id: 1,
  full_name: '',
  role: 'admin',
  status: 'active',
});

const detailOf = (code: string, record: LinkSuggestions) => buildProductDetail(code, record, (key) => key);

test.each<[string, Partial<LinkSuggestions>, string]>([
  ['erp', {}, 'set-up'],
  ['crm', {}, 'set-up'],
  ['customer', {}, 'nothing-found'],
  ['erp', { erp: { linked: false, suggestion: {} } }, 'link'],
  ['erp', { erp: { linked: true } }, 'open'],
  ['crm', { crm: { linked: false, matches: [match(1)] } }, 'link'],
  ['crm', { crm: { linked: false, matches: [match(1), match(2)] } }, 'choose-match'],
  ['crm', { crm: { linked: false, suggestion: match(1) } }, 'link'],
  ['crm', { crm: { linked: true, available: false } }, 'open'],
  ['customer', { customer: { linked: false, suggestion: {} } }, 'request-code'],
  ['tessel', {}, 'link'],
  ['tessel', { tessel: { linked: false, available: false } }, 'coming-soon'],
  ['tessel', { tessel: { linked: true, available: false } }, 'open'],
  ['school', { modules: [module('school', { suggestion: {} })] }, 'link'],
  ['school', { modules: [module('school', { listing_state: 'demo', suggestion: {} })] }, 'coming-soon'],
  ['school', { modules: [module('school', { available: false })] }, 'coming-soon'],
])('the main action of %s with %j is "%s"', (code, record, action) => {
  const detail = detailOf(code, account(record));
  expect(detail && mainAction(detail, false)).toBe(action);
});

test('the CRM offers a choice only with several linked workspaces', () => {
  const choice = (links: CrmMatch[]) => {
    const detail = detailOf('crm', account({ crm: { linked: true, links } }));
    return detail && isWorkspaceChoice(detail);
  };
  expect([choice([match(1)]), choice([match(1), match(2)])]).toEqual([false, true]);
});

test('a module’s features are listed by line, without empty lines', () => {
  const modules = [module('school', { features: ' Fees \n\nResults' })];
  expect(detailOf('school', account({ modules }))?.features).toEqual(['Fees', 'Results']);
  expect(detailOf('unheard-of', account({ modules }))).toBeNull();
});
