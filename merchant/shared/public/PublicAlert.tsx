import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import type { ReactNode, Ref } from 'react';
import classes from './public.module.css';
import { getTexts } from './texts';

interface PublicAlertProps {
  title?: string;
  children: ReactNode;
  onRetry?: () => void;
  ref?: Ref<HTMLDivElement>;
}

/** The error message on customers' pages. */
export function PublicAlert({ title, children, onRetry, ref }: PublicAlertProps) {
  return (
    <div ref={ref} className={classes.alert} role="alert">
      <IconAlertCircle size={20} stroke={1.6} aria-hidden />
      <div>
        {title && <strong>{title}</strong>}
        {children !== title && (
          <p>
            <bdi>{children}</bdi>
          </p>
        )}
        {onRetry && (
          <button type="button" className={classes.retry} onClick={onRetry}>
            {getTexts().common.retry}
          </button>
        )}
      </div>
    </div>
  );
}
