import { Button } from '@mantine/core';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { PAGE_SIZE } from '../../../../api/stock/purchasing';
import classes from '../purchasing.module.css';

interface ShowMoreProps {
  page: { count: number; results: readonly unknown[] };
  offset: number;
  onOffset: (offset: number) => void;
}

/** Button that shows the next page of a list. */
export function ShowMore({ page, offset, onOffset }: ShowMoreProps) {
  const { t } = useTranslation();
  const remaining = page.count - offset - PAGE_SIZE;
  // A later page may be empty after its last record was paid or voided.
  const isGone = offset > 0 && page.results.length === 0;
  useEffect(() => {
    if (isGone) onOffset(0);
  }, [isGone, onOffset]);

  if (remaining <= 0) return null;
  return (
    <div className={classes.more}>
      <Button
        onClick={(event) => {
          event.currentTarget.closest(`.${classes.list}`)?.scrollIntoView({ block: 'start' });
          onOffset(offset + PAGE_SIZE);
        }}
      >
        {t('inventory.list.showMore', { count: remaining })}
      </Button>
    </div>
  );
}
