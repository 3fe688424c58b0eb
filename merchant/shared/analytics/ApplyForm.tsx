import { Button } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import classes from './ApplyForm.module.css';
import type { AppliedFields } from './useAppliedFields';

interface ApplyFormProps {
  fields: Pick<AppliedFields<never>, 'apply' | 'isChanged'>;
  /** Stays in sight while the page scrolls below it. */
  isSticky?: boolean;
  /** In place of "Apply". */
  button?: string;
  children: ReactNode;
}

/** Fields in a row with an apply button, which is highlighted while they differ from the applied values. */
export function ApplyForm({ fields, isSticky, button, children }: ApplyFormProps) {
  const { t } = useTranslation();
  return (
    <form
      className={isSticky ? `${classes.form} ${classes.sticky}` : classes.form}
      onSubmit={(event) => {
        event.preventDefault();
        fields.apply();
      }}
    >
      {children}
      <Button type="submit" variant={fields.isChanged ? 'filled' : 'default'}>
        {button ?? t('analytics.apply')}
      </Button>
    </form>
  );
}
