import { type ReactNode, useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import classes from './talk.module.css';

interface MessageScrollProps {
  /** Changes with the newest message, which is then scrolled to. */
  newest: string;
  children: ReactNode;
}

/**
 * Scrollable messages with the newest at the bottom. The scroll position counts from there, so that earlier messages
 * and images that load late don't move the visible ones.
 */
export function MessageScroll({ newest, children }: MessageScrollProps) {
  const { t } = useTranslation();
  const box = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs for each new message
  useEffect(() => {
    if (box.current) box.current.scrollTop = 0;
  }, [newest]);
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: makes the messages scrollable by keyboard
    <div ref={box} role="log" tabIndex={0} aria-label={t('nav.messages')} className={classes.timeline}>
      <div className={classes.talk}>{children}</div>
    </div>
  );
}
