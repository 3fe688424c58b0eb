import type { Choice } from '../../../common/office/choices/findChoices';
import { type RecordPickerProps, SearchedList } from '../../../common/office/choices/SearchedList';

export type IdSelectProps = RecordPickerProps;

interface RecordChoice extends Omit<Choice<number>, 'value'> {
  id: number;
}

/** Selects one of a company's records. Optional fields have a clear button. */
export const IdSelect = ({ choices, ...select }: IdSelectProps & { choices: readonly RecordChoice[] }) => (
  <SearchedList
    clearable={!select.required}
    {...select}
    data={choices.map(({ id, ...choice }) => ({ value: id, ...choice }))}
  />
);
