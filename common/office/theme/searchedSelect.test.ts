import { expect, test } from 'vitest';
import { findChoices } from './searchedSelect';

test.each([
  ['tejgaon ', ['Tejgaon', 'Tejgaon Industrial Area']],
  ['tejgaon i', ['Tejgaon Industrial Area']],
  ['', ['Tejgaon Industrial Area', 'Tejgaon']],
])('"%s" finds what is called so before what only contains it', (search, found) => {
  const options = ['Tejgaon Industrial Area', 'Tejgaon', 'Mirpur'].map((label) => ({ value: label, label }));
  expect(findChoices({ options, search, limit: 2 }).map((one) => 'label' in one && one.label)).toEqual(found);
});
