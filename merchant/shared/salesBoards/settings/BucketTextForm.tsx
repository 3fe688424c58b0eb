import { Button, Group, TextInput } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';

interface BucketTextFormProps {
  label: string;
  value: string;
  /** For codes: lower case, written from left to right. */
  isCode?: boolean;
  isSaving: boolean;
  onSave: (text: string) => void;
}

/** A field for a bucket's name or code, with a save button of its own. */
export function BucketTextForm({ label, value, isCode = false, isSaving, onSave }: BucketTextFormProps) {
  const { t } = useTranslation();
  const [typed, setTyped] = useState<string | null>(null);
  // Saved: from now on the field shows the stored value, including colleagues' changes.
  if (typed === value) setTyped(null);
  const text = typed ?? value;
  const isNew = text.trim() !== '' && text.trim() !== value;

  function submit(event: FormEvent) {
    event.preventDefault();
    if (!isNew) return;
    setTyped(text.trim());
    onSave(text.trim());
  }

  return (
    <form onSubmit={submit}>
      <Group gap="sm" align="flex-end" wrap="nowrap">
        <TextInput
          flex={1}
          dir={isCode ? 'ltr' : 'auto'}
          label={label}
          value={text}
          onChange={({ currentTarget }) =>
            setTyped(isCode ? currentTarget.value.toLowerCase() : currentTarget.value)
          }
        />
        <Button type="submit" disabled={!isNew} loading={isSaving}>
          {t('common.save')}
        </Button>
      </Group>
    </form>
  );
}
