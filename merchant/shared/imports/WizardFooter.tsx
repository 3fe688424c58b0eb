import { Button } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import classes from './imports.module.css';

interface WizardFooterProps {
  onBack?: () => void;
  /** The error of the last action in this step. */
  error?: unknown;
  /** The button to the next step. */
  children: ReactNode;
}

/** Stays at the bottom of the dialog while the step scrolls. */
export function WizardFooter({ onBack, error, children }: WizardFooterProps) {
  const { t } = useTranslation();
  return (
    <>
      <FailureAlert error={error} title={t('smartImport.error')} />
      <div className={classes.foot}>
        {onBack && <Button onClick={onBack}>{t('smartImport.back')}</Button>}
        {children}
      </div>
    </>
  );
}
