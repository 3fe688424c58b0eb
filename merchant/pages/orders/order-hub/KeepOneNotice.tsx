import { Button } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { Selection } from '../../../../common/office/table/useSelection';
import classes from './KeepOneNotice.module.css';
import { useOrderHubContext } from './OrderHubProvider';
import { useKeepOne } from './useKeepOne';

/** Stands above the orders while repeated phones are looked for. Its words are English in every language. */
export function KeepOneNotice({ selection }: { selection: Selection }) {
  const { t } = useTranslation();
  const { view, change } = useOrderHubContext();
  const { keepOne, isLooking } = useKeepOne();
  const hasSelection = selection.ids.size > 0;
  const count = view.ids.length;

  function clear() {
    change({ ids: [] });
    selection.clear();
  }

  if (count > 0) {
    return (
      <div className={classes.notice}>
        <span dir="ltr">
          {hasSelection
            ? `Keep 1 filter on — ${count} extras. Use bulk cancel / move / recycle below.`
            : `Keep 1 active — showing ${count} extras only (1 newest kept per phone). Select rows, then cancel / move / recycle.`}
        </span>
        <Button size="xs" onClick={clear}>
          Clear Keep 1
        </Button>
      </div>
    );
  }
  return (
    // Keeps its place when rows are selected, so that none of them moves.
    <div className={classes.notice} data-idle={hasSelection || undefined}>
      <span dir="ltr">Duplicates filter is on — Keep 1 to hide the kept order and show extras only.</span>
      <Button size="xs" disabled={isLooking} onClick={() => void keepOne()}>
        {isLooking ? t('common.loading') : 'Keep 1'}
      </Button>
    </div>
  );
}
