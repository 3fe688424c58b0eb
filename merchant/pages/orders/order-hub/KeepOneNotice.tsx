import { Button } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { Selection } from '../../../../common/office/table/useSelection';
import classes from './KeepOneNotice.module.css';
import { useOrderHubContext } from './OrderHubProvider';
import { useKeepOne } from './useKeepOne';

/** Shown above the orders while the duplicates filter is on. Its text is always English. */
export function KeepOneNotice({ selection }: { selection: Selection }) {
  const { t } = useTranslation();
  const { view, change } = useOrderHubContext();
  const { keepOne, isSearching } = useKeepOne();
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
    // Stays in the layout while rows are selected, so that they don't move.
    <div className={classes.notice} data-idle={hasSelection || undefined}>
      <span dir="ltr">Duplicates filter is on — Keep 1 to hide the kept order and show extras only.</span>
      <Button size="xs" disabled={isSearching} onClick={() => void keepOne()}>
        {isSearching ? t('common.loading') : 'Keep 1'}
      </Button>
    </div>
  );
}
