import { useEffect, useRef, useState } from 'react';
import { type FormRules, type RecordForm, useRecordForm } from '../../common/office/form/useRecordForm';
import { toastFailure } from '../../common/office/toasts';

/**
 * The form of a dialog that can be reopened: the input is kept, errors are not. If saving fails after the dialog was
 * closed, the error is shown as a notification.
 */
export function useDialogForm<Values extends object, Input, Answer>(
  opened: boolean,
  rules: FormRules<Values, Input, Answer>,
): RecordForm<Values> {
  const isOpen = useRef(opened);
  useEffect(() => {
    isOpen.current = opened;
  }, [opened]);
  const form = useRecordForm({
    ...rules,
    onFailure: (error) => !isOpen.current && toastFailure(error),
  });
  const [past, setPast] = useState<unknown>(null);
  if (!opened && past !== form.error) setPast(form.error);
  return past === form.error ? { ...form, error: null } : form;
}
