import { type OptionsFilter, Select, type SelectProps } from '@mantine/core';
import type { KeyboardEvent } from 'react';

export interface IdSelectProps extends Omit<SelectProps, 'data' | 'value' | 'onChange'> {
  /** The record's id; null for none. */
  value: number | null;
  onChange(id: number | null): void;
}

interface Choice {
  id: number;
  label: string;
  /** Its name in the other language: found by typing, too. */
  otherName?: string;
}

/** How many choices are drawn at once: some books have thousands, and typing finds the rest. */
const DRAWN = 100;

/** Picks one of many records by typing a part of its name; Enter and Tab take the first that is found. */
export function IdSelect({
  choices,
  value,
  onChange,
  nothingFoundMessage,
  ...select
}: IdSelectProps & { choices: Choice[] }) {
  const chosen = choices.find(({ id }) => id === value)?.label;
  const otherNames = new Map(choices.map(({ id, otherName }) => [String(id), otherName]));
  return (
    <Select
      searchable
      clearable={!select.required}
      allowDeselect={false}
      limit={DRAWN}
      openOnFocus={false}
      filter={(typed) => findByAnyName(typed, otherNames)}
      // What is typed after a click replaces the name, as it does after Tab. Of a name that is marked already browsers
      // would take the mark a moment after the click.
      onMouseDown={({ currentTarget: field }) => field.value === chosen && field.setSelectionRange(0, 0)}
      onClick={({ currentTarget: field }) => field.value === chosen && field.select()}
      onKeyDown={(event) => event.currentTarget.value !== chosen && takeFound(event)}
      {...select}
      // Nobody knows yet.
      nothingFoundMessage={select.loading ? undefined : nothingFoundMessage}
      data={choices.map(({ id, label }) => ({ value: String(id), label }))}
      value={value === null ? null : String(value)}
      onChange={(id) => onChange(id === null ? null : Number(id))}
    />
  );
}

/** Books are kept in two languages, and few people change the keyboard for each name. */
function findByAnyName(
  { options, search, limit }: Parameters<OptionsFilter>[0],
  otherNames: ReadonlyMap<string, string | undefined>,
) {
  const wanted = search.trim().toLowerCase();
  const found = options.flatMap((option) => {
    if (!('value' in option)) return [];
    const names = `${option.label}\n${otherNames.get(String(option.value)) ?? ''}`.toLowerCase();
    return names.includes(wanted) ? { option, isMeant: names.split('\n').includes(wanted) } : [];
  });
  // Enter on "Rent" doesn't take "Rent of machines".
  return found
    .sort((one, next) => Number(next.isMeant) - Number(one.isMeant))
    .slice(0, limit)
    .map(({ option }) => option);
}

/** Whoever types a name and goes on means that name, also when the list has come only now. */
function takeFound(event: KeyboardEvent<HTMLInputElement>) {
  const { key, currentTarget: field } = event;
  const list = field.getAttribute('aria-controls');
  if ((key !== 'Enter' && key !== 'Tab') || !list || !field.value.trim()) return;
  // Enter must not send the form as long as the field says something else.
  if (key === 'Enter') event.preventDefault();
  const found = document.getElementById(list);
  const marked = found?.querySelector<HTMLElement>('[data-combobox-selected]');
  (marked ?? found?.querySelector<HTMLElement>('[data-combobox-option]'))?.click();
}
