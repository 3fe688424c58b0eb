import { TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import classes from './ApplyForm.module.css';

interface RangeFieldsProps {
  typed: { from: string; to: string };
  set(changes: { from?: string; to?: string }): void;
}

/** The first and last day of a report. They aren't validated here, as the service reports invalid dates. */
export function RangeFields({ typed, set }: RangeFieldsProps) {
  const { t } = useTranslation();
  return (
    <>
      <TextInput
        label={t('analytics.from')}
        description={t('analytics.dateHint')}
        classNames={{ root: classes.field, description: classes.hint }}
        value={typed.from}
        onChange={(event) => set({ from: event.currentTarget.value })}
      />
      <TextInput
        label={t('analytics.to')}
        classNames={{ root: classes.field }}
        value={typed.to}
        onChange={(event) => set({ to: event.currentTarget.value })}
      />
    </>
  );
}
