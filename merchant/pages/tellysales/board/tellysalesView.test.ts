import { expect, test } from 'vitest';
import { TELLYSALES_START, type TellysalesView, tellysalesParams, uploadSource } from './tellysalesView';

test.each<[string, Partial<TellysalesView>, object]>([
  ['contacts by the source of their order', { source: 'manual', sub_status: 'new' }, { source: 'manual' }],
  [
    'leads by their own source',
    {
      bucket: 'raw_data',
      source: 'manual',
      lead_source: 'bulk_upload',
      sub_status: 'new',
      sort: 'sub_status',
    },
    { bucket: 'raw_data', source: 'bulk_upload', sub_status: 'new', sort: 'sub_status' },
  ],
  [
    'campaign leads, whatever source was selected',
    { bucket: 'campaign_contacts', lead_source: 'bulk_upload' },
    { bucket: 'raw_data', source: 'campaign' },
  ],
])('filters %s', (_, chosen, params) => {
  expect(tellysalesParams({ ...TELLYSALES_START, ...chosen })).toEqual({
    bucket: 'incomplete_cancelled',
    ...params,
  });
});

test.each([
  ['campaign_contacts', 'all', 'campaign'],
  ['incomplete_cancelled', 'campaign', 'campaign'],
  ['raw_data', 'all', 'bulk_upload'],
])('a file uploaded in %s with the filter %s gets the source %s', (bucket, lead_source, source) => {
  expect(uploadSource({ ...TELLYSALES_START, bucket, lead_source })).toBe(source);
});
