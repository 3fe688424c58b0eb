import { CheckIcon, Combobox, ScrollArea } from '@mantine/core';
import { type ReactElement, type ReactNode, useEffect } from 'react';
import { useLocalize } from '../words';
import type { Choice } from './findChoices';
import type { Search } from './useSearch';

export interface ListLooks<Value> {
  /** Renders an option; by default its label. */
  renderOption?: ((item: { option: Choice<Value> }) => ReactNode) | undefined;
  /** Replaces "No match", and is also shown if there are no options at all. */
  nothingFoundMessage?: ReactNode;
}

interface ChoiceListProps<Value extends string | number> extends ListLooks<Value> {
  search: Search<Value>;
  labelledBy?: string | undefined;
  'aria-label'?: string | undefined;
}

/** The list of an open field. */
export function ChoiceList<Value extends string | number>(props: ChoiceListProps<Value>) {
  const { search, renderOption, nothingFoundMessage, ...label } = props;
  const { shown, highlighted, isChosen } = search;
  const localize = useLocalize();

  const activeIndex = shown.findIndex(({ value }) =>
    highlighted ? value === highlighted.value : isChosen(value),
  );
  const current = search.optionId(activeIndex);
  useEffect(() => {
    // Later, as the list is not positioned yet and the whole page would scroll.
    const timer = setTimeout(() => document.getElementById(current)?.scrollIntoView({ block: 'nearest' }));
    return () => clearTimeout(timer);
  }, [current]);

  const groups: { name: ReactNode; options: ReactElement[] }[] = [];
  for (const [index, option] of shown.entries()) {
    if (index === 0 || option.group !== shown[index - 1]?.group) {
      groups.push({ name: option.group, options: [] });
    }
    const checked = isChosen(option.value);
    groups.at(-1)?.options.push(
      <Combobox.Option
        key={option.value}
        id={search.optionId(index)}
        className={Combobox.classes.optionsDropdownOption}
        value={option.value}
        disabled={option.disabled}
        selected={option === highlighted}
        active={checked}
        aria-selected={checked}
        onClick={() => search.take(option)}
      >
        {renderOption?.({ option }) ?? (
          <>
            {checked && <CheckIcon className={Combobox.classes.optionsDropdownCheckIcon} />}
            <span>{option.label}</span>
          </>
        )}
      </Combobox.Option>,
    );
  }

  // No message while the options are loading.
  const nothing = !search.isLoading && (nothingFoundMessage || (search.isSearching && localize('noMatch')));
  return (
    // Hidden rather than left out: a dropdown that gets its width later is placed wrongly, and widens a phone's page.
    <Combobox.Dropdown style={{ visibility: shown.length === 0 && !nothing ? 'hidden' : undefined }}>
      <Combobox.Options id={search.listId} {...label}>
        <ScrollArea.Autosize
          mah={220}
          type="scroll"
          scrollbarSize="var(--combobox-padding)"
          offsetScrollbars="y"
          onBottomReached={search.renderMore}
        >
          {groups.map(({ name, options }) =>
            name ? (
              <Combobox.Group key={options[0]?.key} label={name}>
                {options}
              </Combobox.Group>
            ) : (
              options
            ),
          )}
        </ScrollArea.Autosize>
        {shown.length === 0 && <Combobox.Empty>{nothing}</Combobox.Empty>}
      </Combobox.Options>
    </Combobox.Dropdown>
  );
}
