import { expect, test } from 'vitest';
import { romanize } from './romanize';

test.each([
  ['সুন্দরবনের মধু ১ কেজি × 1', 'sundoroboner modhu 1 keji x 1'],
  ['বিক্রীত পণ্যের ব্যয়', 'bikrit ponjer bjoy'],
  ['Rent — shop', 'Rent - shop'],
  ['中', '?'],
])('%s is printed as %s', (text, latin) => {
  expect(romanize(text)).toBe(latin);
});
