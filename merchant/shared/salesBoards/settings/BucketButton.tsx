import { Badge } from '@mantine/core';
import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import classes from './SettingsBox.module.css';

interface BucketButtonProps {
  label: string;
  isSystem?: boolean;
  isChosen: boolean;
  onClick: () => void;
}

/** Chooses which bucket or data queue is being edited. */
export function BucketButton({ label, isSystem = false, isChosen, onClick }: BucketButtonProps) {
  const { t } = useTranslation();
  const button = useRef<HTMLButtonElement>(null);
  // A new bucket is at the end of the list, which may be out of view.
  useEffect(() => {
    if (isChosen) button.current?.scrollIntoView({ block: 'nearest' });
  }, [isChosen]);
  return (
    <button ref={button} type="button" className={classes.bucket} aria-pressed={isChosen} onClick={onClick}>
      <span dir="auto">{label}</span>
      {isSystem && <Badge color="gray">{t('common.system')}</Badge>}
    </button>
  );
}
