import { expect, test } from 'vitest';
import { CREATE_PRODUCT, filterProducts } from './filterProducts';

const options = [
  { value: 'p:0', label: 'Honey 500 g (HNY-5)' },
  { value: 'p:1', label: 'Honey 1 kg (HNY-1)' },
  { value: 'p:2', label: 'Ghee 500 g (GHE-5)' },
  { value: 'p:3', label: 'মধু (LOT-1)', name_en: 'Lotus honey' },
  { value: CREATE_PRODUCT, label: 'Create' },
];

test.each([
  ['', 2, ['p:0', 'p:1', CREATE_PRODUCT]],
  ['500  HONEY', 9, ['p:0', CREATE_PRODUCT]],
  ['hny', 1, ['p:0', CREATE_PRODUCT]],
  ['lotus', 9, ['p:3', CREATE_PRODUCT]],
  ['salt', 9, [CREATE_PRODUCT]],
])('"%s", at most %d', (search, limit, found) => {
  expect(filterProducts({ options, search, limit }).map(({ value }) => value)).toEqual(found);
});
