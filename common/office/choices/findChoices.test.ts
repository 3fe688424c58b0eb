import { expect, test } from 'vitest';
import { findChoices } from './findChoices';

const choices = [
  { value: 1, label: 'Tejgaon Industrial Area' },
  { value: 2, label: 'Tejgaon' },
  { value: 3, label: 'Honey 500 g (HNY-5)' },
  { value: 4, label: 'মধু', otherName: 'Lotus honey' },
  // A letter as two code points, which other keyboards type as one.
  { value: 6, label: 'দোকান ভা\u09a1\u09bcা 12' },
  { value: 7, label: 'City Bank — Current' },
  { value: 8, label: 'Shop Rent' },
  { value: 5, label: 'Create', act: () => undefined },
];

test.each([
  ['tejgaon ', [2, 1, 5]],
  ['area  TEJ', [1, 5]],
  ['500 honey', [3, 5]],
  ['lotus', [4, 5]],
  ['ভা\u09dcা ১২', [6, 5]],
  ['rent', [8, 7, 5]],
  ['salt', [5]],
])('"%s" lists the best matches first and actions last', (typed, found) => {
  expect(findChoices(choices, typed).map(({ value }) => value)).toEqual(found);
});
