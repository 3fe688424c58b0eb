import { Title } from '@mantine/core';
import { useResizeObserver } from '@mantine/hooks';
import { type CSSProperties, useDeferredValue, useId, useMemo } from 'react';
import { useTranslation } from 'react-i18next';
import { useInfiniteScroll } from '../../../../common/loading/useInfiniteScroll';
import { PrintableOrders, type PrintInput } from '../PrintableOrders';
import classes from './dialog.module.css';

/** The pages at less than half their size. More orders are rendered on scroll. */
export function PrintPreview({ orders, ...pages }: PrintInput) {
  const { t } = useTranslation();
  const titleId = useId();
  const { shown, end } = useInfiniteScroll(orders.length);
  const first = useMemo(() => orders.slice(0, shown), [orders, shown]);
  // Rendered together with the first pages. Without them it would be visible, and load more at once.
  const endOfPages = useDeferredValue(end, null);
  const [contentRef, { height }] = useResizeObserver<HTMLDivElement>();
  return (
    <section className={classes.preview} aria-labelledby={titleId}>
      <Title order={3} size="h5" id={titleId}>
        {t('orders.print.preview')}
      </Title>
      {/* biome-ignore lint/a11y/noNoninteractiveTabindex: scrolls by keyboard */}
      <div className={classes.stage} tabIndex={0}>
        <div
          ref={contentRef}
          className={classes.scaled}
          style={{ '--height': `${height}px` } as CSSProperties}
        >
          <PrintableOrders inline orders={first} {...pages} />
        </div>
        <div ref={endOfPages} />
      </div>
    </section>
  );
}
