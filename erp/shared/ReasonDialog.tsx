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
  requiredText?: string;
  /** Shown to users without the permission. */
  refusedText?: string;
  change: Change<Input, Answer>;
  input(reason: string): Input;
  onDone(response: Answer): void;
  opened: boolean;
  onClose(): void;
  /** An explanation of the action. */
  children?: ReactNode;
}

/** Confirms an action that requires a reason. */
export function ReasonDialog<Input, Answer>(props: ReasonDialogProps<Input, Answer>) {
  const {
    title,
    label,
    confirm,
    requiredText,
    refusedText,
    change,
    input,
    onDone,
    opened,
    onClose,
    children,
  } = props;
  const form = useRecordForm({
    record: { reason: '' },
    change,
    input: (_, { reason }) => input(reason),
    check: ({ reason }) => ({ reason: reason.trim() ? null : requiredText }),
    onSaved(response) {
      onClose();
      onDone(response);
    },
  });
  return (
    <FormDialog
      title={title}
      opened={opened}
      onClose={onClose}
      size={440}
      form={refusedText && form.error ? { ...form, error: refusalText(form.error, refusedText) } : form}
      saveText={confirm}
      isIncomplete={!requiredText && !form.values.reason.trim()}
    >
      {children}
      <Textarea data-autofocus autosize minRows={3} dir="auto" label={label} {...form.field('reason')} />
    </FormDialog>
  );
}
