import { Select, type SelectProps } from '@mantine/core';

export interface IdSelectProps extends Omit<SelectProps, 'data' | 'value' | 'onChange'> {
  /** The record's id; null for none. */
  value: number | null;
  onChange(id: number | null): void;
}

interface Choice {
  id: number;
  label: string;
}

/** How many choices are drawn at once: some books have thousands, and typing finds the rest. */
const DRAWN = 100;

/** Picks one of many records by typing a part of its name. */
export const IdSelect = ({ choices, value, onChange, ...select }: IdSelectProps & { choices: Choice[] }) => (
  <Select
    searchable
    clearable={!select.required}
    allowDeselect={false}
    limit={DRAWN}
    openOnFocus={false}
    {...select}
    data={choices.map(({ id, label }) => ({ value: String(id), label }))}
    value={value === null ? null : String(value)}
    onChange={(id) => onChange(id === null ? null : Number(id))}
  />
);
