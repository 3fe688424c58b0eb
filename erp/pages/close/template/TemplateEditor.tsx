import { Button, Checkbox, TextInput } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useState } from 'react';
import { useChange } from '../../../../common/office/calls/useChange';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type CloseTemplateTask, periodChanges } from '../../../api/books/periods';
import { useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';
import { isChangedMeanwhile } from '../../../shared/isChangedMeanwhile';
import classes from './TemplateEditor.module.css';
import { addTask, readTasks, toLines } from './templateLines';

interface TemplateEditorProps {
  tasks: readonly CloseTemplateTask[];
  opened: boolean;
  onClose(): void;
}

export function TemplateEditor({ tasks, opened, onClose }: TemplateEditorProps) {
  const { t } = useTranslation();
  const [lines, setLines] = useState(() => toLines(tasks));
  // The lines don't change after a refetch, so they are an edit of the first version.
  const [first] = useState(tasks);
  const save = useChange(periodChanges.saveCloseTemplate, {
    onDone() {
      showSuccessToast(t('close.template.saved'));
      onClose();
    },
  });
  const change = (key: number, changes: Partial<(typeof lines)[number]>) =>
    setLines((current) => current.map((line) => (line.key === key ? { ...line, ...changes } : line)));

  return (
    <FormDialog
      title={t('close.template.editTitle')}
      opened={opened}
      onClose={onClose}
      size={860}
      isLong
      form={{
        ...save,
        submit: () =>
          save.press({
            opened: isChangedMeanwhile(save.error) ? tasks : first,
            tasks: readTasks(lines),
          }),
      }}
    >
      {lines.map((line, index) => (
        // biome-ignore lint/a11y/useSemanticElements: a fieldset would bring its own frame
        <div key={line.key} className={classes.line} role="group" aria-label={line.label || `${index + 1}`}>
          <TextInput
            data-autofocus
            label={t('common.field.name')}
            value={line.label}
            onChange={(event) => change(line.key, { label: event.currentTarget.value })}
          />
          <TextInput
            dir="ltr"
            label={t('common.field.code')}
            value={line.code}
            onChange={(event) => change(line.key, { code: event.currentTarget.value })}
          />
          <NumberField
            decimals={0}
            label={t('common.field.sequence')}
            value={line.seq}
            onChange={(seq) => change(line.key, { seq })}
          />
          <Checkbox
            label={t('close.template.requiresAccount')}
            checked={line.requires_account}
            onChange={(event) => change(line.key, { requires_account: event.currentTarget.checked })}
          />
          <Button
            variant="subtle"
            color="red"
            aria-label={`${t('common.actions.delete')}: ${line.label}`}
            onClick={() => setLines((current) => current.filter(({ key }) => key !== line.key))}
          >
            {t('common.actions.delete')}
          </Button>
        </div>
      ))}
      <Button
        style={{ alignSelf: 'start' }}
        leftSection={<IconPlus size={16} stroke={1.6} />}
        onClick={() => setLines(addTask)}
      >
        {t('common.actions.add')}
      </Button>
    </FormDialog>
  );
}
