import type { Choice } from '../../../common/office/choices/findChoices';
import { type RecordPickerProps, SearchSelect } from '../../../common/office/choices/SearchSelect';

export type IdSelectProps = RecordPickerProps;

interface RecordChoice extends Omit<Choice<number>, 'value'> {
  id: number;
}

/** Selects one of a company's records. Optional fields have a clear button. */
export const IdSelect = ({ choices, ...select }: IdSelectProps & { choices: readonly RecordChoice[] }) => (
  <SearchSelect
    clearable={!select.required}
    {...select}
    data={choices.map(({ id, ...choice }) => ({ value: id, ...choice }))}
  />
);
