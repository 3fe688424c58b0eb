import { FailureAlert } from '../../../common/failures/FailureAlert';
import { failureText } from '../../../common/failures/failureText';
import type { RecordForm } from '../../../common/office/form/useRecordForm';

interface RowsFailureProps<Values extends object> {
  form: Pick<RecordForm<Values>, 'field' | 'error'>;
  name: keyof Values;
}

/** What is wrong with a form's rows as a whole, unless it stands beside the form's button already. */
export function RowsFailure<Values extends object>({ form, name }: RowsFailureProps<Values>) {
  const text = form.field(name).error;
  return <FailureAlert error={text === failureText(form.error) ? null : text} />;
}
