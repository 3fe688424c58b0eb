import { expect, test } from 'vitest';
import { type BrowsePath, listChoices, oneLevelUp, pathTrail } from './browseAddress';

/** Chooses by label, level after level. */
function walk(...labels: string[]) {
  let path: BrowsePath = {};
  for (const label of labels) {
    const choice = listChoices(path)
      .flatMap((group) => group.choices)
      .find((each) => each.label === label);
    if (!choice) throw new Error(`${label} is not offered`);
    if ('value' in choice) return choice.value;
    path = choice.path;
  }
  return path;
}

const rest = { union: '', cityCorporation: undefined, thanaIsFreeText: false };

test.each([
  [
    ['Dhaka', 'Dhaka', 'Ashulia (Thana)', 'Dhamsona'],
    { ...rest, division: 'Dhaka', district: 'Dhaka', thana: 'Ashulia', union: 'Dhamsona' },
  ],
  [
    ['Sylhet', 'Sylhet', 'Zakiganj', 'Zakiganj'],
    { ...rest, division: 'Sylhet', district: 'Sylhet', thana: 'Zakiganj' },
  ],
  [
    ['Rajshahi', 'Rajshahi', 'Rajshahi City Corporation', 'Paba (Rajshahi City)'],
    {
      ...rest,
      division: 'Rajshahi',
      district: 'Rajshahi',
      cityCorporation: 'Rajshahi City Corporation',
      thana: 'Paba',
    },
  ],
  [
    ['Chattogram', 'Cumilla', 'Cumilla City Corporation'],
    {
      ...rest,
      division: 'Chattogram',
      district: 'Cumilla',
      cityCorporation: 'Cumilla City Corporation',
      thana: '',
      thanaIsFreeText: true,
    },
  ],
])('choosing %j results in an address', (labels, address) => {
  expect(walk(...labels)).toEqual(address);
});

test('going back moves up one level at a time', () => {
  let path = walk('Dhaka', 'Gazipur', 'Gazipur City Corporation') as BrowsePath;
  const trails = [pathTrail(path)];
  while (path.division) {
    path = oneLevelUp(path);
    trails.push(pathTrail(path));
  }
  expect(trails).toEqual(['Dhaka > Gazipur > Gazipur City Corporation', 'Dhaka > Gazipur', 'Dhaka', '']);
});
