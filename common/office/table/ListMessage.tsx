import { Button, Loader, Text } from '@mantine/core';
import IconAlertCircle from '@tabler/icons-react/icons/IconAlertCircle';
import IconPackageOff from '@tabler/icons-react/icons/IconPackageOff';
import IconRefresh from '@tabler/icons-react/icons/IconRefresh';
import type { ReactNode } from 'react';
import { IconTile } from '../IconTile';
import { useLocalize } from '../words';
import classes from './ListMessage.module.css';

interface ListMessageProps {
  kind: 'loading' | 'empty' | 'failed';
  text: string;
  /** For an empty list: replaces the default icon. */
  icon?: ReactNode;
  /** For an empty list: what to do next, such as a button that clears the filters. */
  action?: ReactNode;
  /** For a failed one. */
  onRetry?: (() => void) | undefined;
}

/** Shown instead of a list without rows: while loading, if it is empty, or after a failure. */
export function ListMessage({ kind, text, icon, action, onRetry }: ListMessageProps) {
  const localize = useLocalize();
  if (kind === 'loading') {
    return (
      <div className={classes.message} role="status">
        <Loader size="sm" />
        <Text c="dimmed">{text}</Text>
      </div>
    );
  }
  const failed = kind === 'failed';
  return (
    <div className={classes.message} role={failed ? 'alert' : undefined}>
      <IconTile isFailed={failed}>
        {failed ? (
          <IconAlertCircle size={20} stroke={1.6} />
        ) : (
          (icon ?? <IconPackageOff size={20} stroke={1.6} />)
        )}
      </IconTile>
      <Text fw={600}>{text}</Text>
      {action}
      {onRetry && (
        <Button leftSection={<IconRefresh size={16} stroke={1.6} />} onClick={onRetry}>
          {localize('retry')}
        </Button>
      )}
    </div>
  );
}
