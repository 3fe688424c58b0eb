import { Textarea } from '@mantine/core';
import type { Change } from '../../../../common/office/calls/defineChange';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { FormDialog } from '../../../shared/FormDialog';

interface ReasonDialogProps<Input, Answer> {
  title: string;
  /** Of the field. */
  label: string;
  /** On the button. */
  confirm: string;
  change: Change<Input, Answer>;
  input(reason: string): Input;
  onDone(answer: Answer): void;
  opened: boolean;
  onClose(): void;
}

/** For what nobody may do without saying why. */
export function ReasonDialog<Input, Answer>(props: ReasonDialogProps<Input, Answer>) {
  const { title, label, confirm, change, input, onDone, opened, onClose } = props;
  const form = useRecordForm({
    record: { reason: '' },
    change,
    input: (_, { reason }) => input(reason.trim()),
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
      form={form}
      saveText={confirm}
      isIncomplete={!form.values.reason.trim()}
    >
      <Textarea data-autofocus autosize minRows={2} dir="auto" label={label} {...form.field('reason')} />
    </FormDialog>
  );
}
