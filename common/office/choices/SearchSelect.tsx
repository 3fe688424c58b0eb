import { Combobox, type ComboboxProps, TextInput, type TextInputProps } from '@mantine/core';
import { useId } from '@mantine/hooks';
import { useContext } from 'react';
import { FrameContext } from '../form/SubmitButton';
import { useLocalize } from '../words';
import { ChoiceList, type ListLooks } from './ChoiceList';
import { type Choice, type Choices, listChoices } from './findChoices';
import { type SearchRules, useSearch } from './useSearch';

export interface SearchSelectProps<Value extends string | number>
  extends Omit<TextInputProps, 'value' | 'onChange' | 'onFocus' | 'onBlur' | 'onClick' | 'onKeyDown'>,
    SearchRules,
    ListLooks<Value> {
  data: Choices<Value>;
  value: Value | null;
  onChange(value: NoInfer<Value> | null): void;
  /** The current choice, for `data` that may not contain it, such as the service's search results. */
  chosen?: Choice<Value> | null | undefined;
  /** Shows a button that clears the field. */
  clearable?: boolean;
  comboboxProps?: ComboboxProps;
}

/** Props of a field that loads its own choices. */
export type RecordPickerProps = Omit<SearchSelectProps<number>, 'data'>;

/** Picks one of many by typing a part of its name. Text typed for one record of a form is reset for the next. */
export function SearchSelect<Value extends string | number>(props: SearchSelectProps<Value>) {
  return <SearchedField key={useContext(FrameContext)?.record} {...props} />;
}

function SearchedField<Value extends string | number>(props: SearchSelectProps<Value>) {
  const { data, value, onChange, chosen: known, clearable = false, comboboxProps, ...others } = props;
  const {
    actsAtOnce,
    isView,
    loading,
    isFound,
    onSearch,
    limit,
    renderOption,
    nothingFoundMessage,
    ...input
  } = others;
  const id = useId(input.id);
  const localize = useLocalize();
  const choices = listChoices(data);
  const isChosen = (one: Value) => one === value;
  const chosen = known && isChosen(known.value) ? known : choices.find((one) => isChosen(one.value));
  const search = useSearch({
    ...{ actsAtOnce, isView, loading, isFound, onSearch, limit },
    choices,
    value,
    chosen,
    isChosen,
    onTake: (choice) => isChosen(choice.value) || onChange(choice.value),
    onEmpty: clearable ? () => onChange(null) : undefined,
  });
  const error = input.error || (search.isMissed && (nothingFoundMessage || localize('noMatch')));
  return (
    <Combobox store={search.list} size={input.size} keepMounted={false} {...comboboxProps}>
      <Combobox.Target {...search.target}>
        <TextInput
          __defaultRightSection={<Combobox.Chevron size={input.size} error={error} />}
          // Lets clicks on the icon through to the field.
          rightSectionPointerEvents="none"
          __clearable={clearable && value !== null && value !== '' && !input.disabled}
          __clearSection={
            <Combobox.ClearButton
              onClear={() => {
                search.stop();
                onChange(null);
              }}
            />
          }
          {...input}
          {...search.field}
          id={id}
          error={error}
        />
      </Combobox.Target>
      {search.list.dropdownOpened && (
        <ChoiceList
          search={search}
          renderOption={renderOption}
          nothingFoundMessage={nothingFoundMessage}
          labelledBy={input.label ? `${id}-label` : undefined}
          aria-label={input.label ? undefined : input['aria-label']}
        />
      )}
    </Combobox>
  );
}
