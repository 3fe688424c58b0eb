import { Button } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import classes from './imports.module.css';

interface WizardFooterProps {
  onBack?: () => void;
  /** What a press here has led to, when it failed. */
  error?: unknown;
  /** The button that leads on. */
  children: ReactNode;
}

/** Stays at the end of the dialog while the step above it scrolls. */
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
