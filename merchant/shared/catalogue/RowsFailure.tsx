import { FailureAlert } from '../../../common/failures/FailureAlert';
import { failureText } from '../../../common/failures/failureText';
import type { RecordForm } from '../../../common/office/form/useRecordForm';

interface RowsFailureProps<Values extends object> {
  form: Pick<RecordForm<Values>, 'field' | 'error'>;
  name: keyof Values;
}

/** The error for a form's rows as a whole, unless it is already shown beside the form's button. */
export function RowsFailure<Values extends object>({ form, name }: RowsFailureProps<Values>) {
  const text = form.field(name).error;
  return <FailureAlert error={text === failureText(form.error) ? null : text} />;
}
