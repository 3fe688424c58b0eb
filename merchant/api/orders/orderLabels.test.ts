import { afterEach, expect, test } from 'vitest';
import { i18n } from '../../frame/i18n';
import { statusDefinitionLabel } from '../sales/statusDefinitions';
import {
  displayStatusCode,
  incompleteSubbucketLabel,
  orderSourceColor,
  orderSourceLabel,
  orderSourceText,
  orderStatusColor,
  orderStatusLabel,
  priorOrderColorGroup,
  statusOrColumnLabel,
  workflowColumnLabel,
} from './orderLabels';

const t = i18n.t;

afterEach(() => i18n.changeLanguage('en'));

test('in English, translates default labels but not those that the merchant has changed', async () => {
  const status = (label_bn: string, label_en = '') =>
    orderStatusLabel({ code: 'confirmed', label_bn, label_en }, t);
  const order = { status_code: 'confirmed', status_label_bn: 'কনফার্মড' };
  const column = { column_key: 'hold', label_bn: 'আটকে আছে', label_en: 'Stuck' };
  const subbucket = (label_bn: string) => incompleteSubbucketLabel({ code: 'IC_no_response', label_bn }, t);
  const bucket = (code: string, label_bn: string) =>
    statusDefinitionLabel({ code, label_bn }, t, 'tellysales');

  expect(status('কনফার্মড')).toBe('Approved');
  expect(status('পাকা অর্ডার')).toBe('পাকা অর্ডার');
  expect(status('পাকা অর্ডার', 'Firm')).toBe('Firm');
  expect(orderStatusLabel(order, t)).toBe('Approved');
  expect(workflowColumnLabel(column, t)).toBe('Stuck');
  expect([subbucket('সাড়া নেই'), subbucket('সাড়া নেই (Good)')]).toEqual(['No Response', 'No Response']);
  expect([bucket('raw_data', 'র ডেটা'), bucket('mine', 'Mine')]).toEqual(['Raw Data', 'Mine']);

  await i18n.changeLanguage('bn');
  expect(orderStatusLabel(order, t)).toBe('কনফার্মড');
  expect(workflowColumnLabel(column, t)).toBe('আটকে আছে');
});

test('a status without a label shows the label of its column, or else its code', () => {
  const statuses = [{ code: 'hold', label_bn: 'হোল্ড' }];
  const columns = [{ column_key: 'c7', label_bn: 'উপহার', maps_to_status_code: 'gift' }];
  const label = (code: string) => statusOrColumnLabel(code, statuses, t, columns);
  expect([label('hold'), label('gift'), label('other')]).toEqual(['Hold', 'উপহার', 'other']);
});

test('formats the source of an order, also in compact form', () => {
  const raw = { status_code: 'preorder', workflow_column_key: 'processing' };
  const incomplete = { status_code: 'pending', workflow_column_key: 'incomplete' };
  expect(orderSourceText(' woo ', raw)).toBe('website');
  expect(orderSourceText('messenger', raw, { compact: true })).toBe('MESSEN');
  expect(orderSourceText('WooCom', raw, { compact: true })).toBe('website');
  expect(orderSourceText('', raw)).toBe('—');
  expect(orderSourceText(null, incomplete)).toBe('incomplete');
  expect(orderSourceText('CALL', incomplete, { compact: true })).toBe('CALL + incomplete');
  expect([orderSourceLabel('WOO', t), orderSourceLabel('IVR', t), orderSourceLabel('', t)]).toEqual([
    'website',
    'IVR',
    '',
  ]);
  expect([orderSourceColor('CALL'), orderSourceColor('call')]).toEqual(['green', 'gray']);
});

test('shows a pending order in the "processing" column as pre-ordered', () => {
  const shown = (status_code: string, workflow_column_key: string) =>
    displayStatusCode({ status_code, workflow_column_key });
  expect([shown('PENDING', 'processing'), shown('pending', 'hold')]).toEqual(['preorder', 'pending']);
  expect([orderStatusColor('preorder'), orderStatusColor('pending'), orderStatusColor(null)]).toEqual([
    'yellow',
    'gray',
    'gray',
  ]);
  const group = (status_code: string, incomplete_subbucket = '') =>
    priorOrderColorGroup({ status_code, incomplete_subbucket });
  expect([group('rto'), group('incomplete', 'IC_cancel'), group('incomplete'), group('hold')]).toEqual([
    'deepRed',
    'softRed',
    'yellow',
    'yellow',
  ]);
});
