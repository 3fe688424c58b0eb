import { Skeleton } from '@mantine/core';
import IconRefresh from '@tabler/icons-react/icons/IconRefresh';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { failureText } from '../../../common/failures/failureText';
import { ScrollStrip } from '../../../common/office/ScrollStrip';
import classes from './boardTabs.module.css';

interface BoardTabsProps {
  label: string;
  /** Any text that changes with the current tab, which is then scrolled into view. */
  current: string;
  /** The arrow at an end is disabled if no more than this number of pixels is left to scroll. */
  tolerance?: number;
  isLoading: boolean;
  error: unknown;
  onRetry: () => void;
  children: ReactNode;
}

/** The strip of tabs above a board's table. */
export function BoardTabs({
  label,
  current,
  tolerance = 1,
  isLoading,
  error,
  onRetry,
  children,
}: BoardTabsProps) {
  const { t } = useTranslation();
  return (
    <nav className={classes.tabs} aria-label={label}>
      <ScrollStrip tolerance={tolerance} current={isLoading ? '' : current}>
        {isLoading && <LoadingTabs />}
        {error != null && (
          <button type="button" className={classes.tab} onClick={onRetry}>
            <IconRefresh size={16} stroke={1.6} />
            <span role="alert">{failureText(error)}</span> {t('common.retry')}
          </button>
        )}
        {children}
      </ScrollStrip>
    </nav>
  );
}

const LoadingTabs = () =>
  [96, 104, 132, 112].map((width) => (
    <Skeleton key={width} className={classes.loading} width={width} height={20} />
  ));
