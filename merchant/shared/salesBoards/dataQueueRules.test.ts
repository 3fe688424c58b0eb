import { expect, test } from 'vitest';
import { employeeOptions, queueHolders, queuesWithTab } from './dataQueueRules';

const queue = (number: number, active = true) => ({
  code: `Data_queue-${number}`,
  label: `Data queue ${number}`,
  sub_label: null,
  active,
});
const assignment = (number: number, user_id: number, active = true) => ({
  data_queue_code: `Data_queue-${number}`,
  user_id,
  active,
});

const QUEUES = [queue(1), queue(2), queue(3), queue(4, false)];
const HOLDERS = queueHolders([
  assignment(1, 9),
  assignment(1, 3),
  assignment(2, 4),
  assignment(3, 3, false),
  assignment(4, 3),
]);

test.each([
  ['upselling', true, '1 2 4'],
  ['upselling', false, '1 4'],
  ['tellysales', true, '1 2 3'],
  ['tellysales', false, '1'],
] as const)('the board %s (access to all: %s) shows tabs for the queues %s', (module, seesAll, codes) => {
  const shown = queuesWithTab(module, QUEUES, HOLDERS, { userId: 3, seesAll });
  expect(shown.map(({ code }) => code.at(-1)).join(' ')).toBe(codes);
});

test('the list of employees shows how many queues each one has', () => {
  const employees = [
    { id: 3, full_name: 'Arif', active: false },
    { id: 4, full_name: '', active: true },
  ];
  const labels = (holders?: typeof HOLDERS) => employeeOptions(employees, holders).map(({ label }) => label);
  expect(labels(HOLDERS)).toEqual(['Arif (2) (inactive)', '4 (1)']);
  expect(labels()).toEqual(['Arif (inactive)', '4']);
});
