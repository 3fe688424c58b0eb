import { Combobox, Pill, PillsInput, type PillsInputProps } from '@mantine/core';
import { useId } from '@mantine/hooks';
import { useContext } from 'react';
import { FrameContext } from '../form/SubmitButton';
import { useLocalize } from '../words';
import { ChoiceList, type ListLooks } from './ChoiceList';
import { type Choices, listChoices } from './findChoices';
import { useSearch } from './useSearch';

interface SearchedNamesProps<Value extends string | number>
  extends Omit<PillsInputProps, 'onChange' | 'onClick' | 'children'>,
    Pick<ListLooks<Value>, 'nothingFoundMessage'> {
  data: Choices<Value>;
  value: readonly Value[];
  onChange(value: NoInfer<Value>[]): void;
  placeholder?: string;
  /** The field's name among the form's values. */
  'data-field'?: string;
}

/** Picks several of many, each by typing a part of its name. Backspace removes the last one. */
export function SearchMultiSelect<Value extends string | number>(props: SearchedNamesProps<Value>) {
  return <SearchedField key={useContext(FrameContext)?.record} {...props} />;
}

function SearchedField<Value extends string | number>(props: SearchedNamesProps<Value>) {
  const { data, value, onChange, loading, nothingFoundMessage, placeholder, ...others } = props;
  const { 'data-field': name, ...input } = others;
  const id = useId(input.id);
  const localize = useLocalize();
  const choices = listChoices(data);
  const isChosen = (one: Value) => value.includes(one);
  const without = (one: Value | undefined) => value.filter((other) => other !== one);
  const search = useSearch({
    choices,
    isChosen,
    loading,
    isMultiple: true,
    onTake: ({ value: one }) => onChange(isChosen(one) ? without(one) : [...value, one]),
  });
  const { loading: isLoading, ...field } = search.field;
  const error = input.error || (search.isMissed && (nothingFoundMessage || localize('noMatch')));
  return (
    <Combobox store={search.list} size={input.size} keepMounted={false}>
      <Combobox.DropdownTarget>
        <PillsInput
          __defaultRightSection={<Combobox.Chevron size={input.size} error={error} />}
          rightSectionPointerEvents="none"
          {...input}
          id={id}
          error={error}
          loading={isLoading}
          onClick={field.onClick}
        >
          <Pill.Group>
            {value.map((one) => (
              <Pill key={one} withRemoveButton onRemove={() => onChange(without(one))}>
                {choices.find((choice) => choice.value === one)?.label ?? one}
              </Pill>
            ))}
            <Combobox.EventsTarget {...search.target}>
              <PillsInput.Field
                {...field}
                data-field={name}
                placeholder={placeholder}
                onKeyDown={(event) => {
                  if (event.key === 'Backspace' && !field.value && value.length > 0)
                    onChange(without(value.at(-1)));
                  field.onKeyDown(event);
                }}
              />
            </Combobox.EventsTarget>
          </Pill.Group>
        </PillsInput>
      </Combobox.DropdownTarget>
      {search.list.dropdownOpened && (
        <ChoiceList search={search} nothingFoundMessage={nothingFoundMessage} labelledBy={`${id}-label`} />
      )}
    </Combobox>
  );
}
