import { type Store, table } from '../core/store';
import { members } from '../people';

export interface Colleague {
  id: number;
  full_name: string;
  active: boolean;
}

/** Staff who have no sample login; they hold orders and appear in every list of people. */
const FURTHER: Record<number, [id: number, name: string, active: boolean][]> = {
  1: [
    [11, 'Shirin Sultana', true],
    [12, 'Jahid Hasan', true],
    [13, 'সালমা খাতুন', true],
    [14, 'Masud Rana', true],
    [15, 'Farzana Yasmin', true],
    [16, '', true],
    [17, 'Habib Ullah', false],
  ],
  2: [[11, 'Lipi Das', true]],
};

const further = table((company) =>
  (FURTHER[company.tenantId] ?? []).map(([id, full_name, active]): Colleague => ({ id, full_name, active })),
);

export const directory = (company: Store): Colleague[] => [
  ...company.get(members).map(({ user_id, full_name }) => ({ id: user_id, full_name, active: true })),
  ...company.get(further),
];

export const colleague = (company: Store, id: number | null): Colleague | undefined =>
  id === null ? undefined : directory(company).find((one) => one.id === id);
