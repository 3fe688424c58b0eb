import { Textarea } from '@mantine/core';
import type { ReactNode } from 'react';
import type { Change } from '../../common/office/calls/defineChange';
import { useRecordForm } from '../../common/office/form/useRecordForm';
import { FormDialog } from './FormDialog';
import { refusalText } from './refusalText';

interface ReasonDialogProps<Input, Answer> {
  title: string;
  /** Of the field. */
  label: string;
  /** On the button. */
  confirm: string;
  /** Told at the field when the button is pressed without a reason; else it cannot be pressed. */
  missing?: string;
  /** Said to whom the service refuses it. */
  refused?: string;
  change: Change<Input, Answer>;
  input(reason: string): Input;
  onDone(answer: Answer): void;
  opened: boolean;
  onClose(): void;
  /** What it is about. */
  children?: ReactNode;
}

/** For what nobody may do without saying why. */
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
