import { Textarea } from '@mantine/core';
import type { ReactNode } from 'react';
import type { Change } from '../../common/office/calls/defineChange';
import { useRecordForm } from '../../common/office/form/useRecordForm';
import { FormDialog } from './FormDialog';
import { refusalText } from './refusalText';

interface ReasonDialogProps<Input, Answer> {
  title: string;
  /** The label of the field. */
  label: string;
  /** The text of the button. */
  confirm: string;
  /** Shown at the field after submitting without a reason. If undefined, the button is disabled instead. */
  missing?: string;
  /** Shown to users without the permission. */
  refused?: string;
  change: Change<Input, Answer>;
  input(reason: string): Input;
  onDone(answer: Answer): void;
  opened: boolean;
  onClose(): void;
  /** An explanation of the action. */
  children?: ReactNode;
}

/** Confirms an action that requires a reason. */
export function ReasonDialog<Input, Answer>(props: ReasonDialogProps<Input, Answer>) {
  const { title, label, confirm, missing, refused, change, input, onDone, opened, onClose, children } = props;
  const form = useRecordForm({
    record: { reason: '' },
    change,
    input: (_, { reason }) => input(reason),
    check: ({ reason }) => ({ reason: reason.trim() ? null : missing }),
    onSaved(answer) {
      onClose();
      onDone(answer);
    },
  });
  return (
    <FormDialog
      title={title}
      opened={opened}
      onClose={onClose}
      size={440}
      form={refused && form.error ? { ...form, error: refusalText(form.error, refused) } : form}
      saveText={confirm}
      isIncomplete={!missing && !form.values.reason.trim()}
    >
      {children}
      <Textarea data-autofocus autosize minRows={3} dir="auto" label={label} {...form.field('reason')} />
    </FormDialog>
  );
}
