import { Loader } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { ScrollStrip } from '../../../../common/office/ScrollStrip';
import { incompleteSubbucketLabel } from '../../../api/orders/orderLabels';
import { subbucketQueries } from '../../../api/orders/orderWorkflows';
import classes from './IncompleteTabs.module.css';
import { useOrderHubContext } from './OrderHubProvider';

/** Tabs for the subbuckets of the column `incomplete`, and for all of them. Inactive ones only show while selected. */
export function IncompleteTabs() {
  const { t } = useTranslation();
  const { view, change, columns, board } = useOrderHubContext();
  const { sub: chosen } = view;
  const { data, isPending, error, refetch } = useQuery(subbucketQueries.all());
  const incompleteColumn = columns.find(({ column_key: key }) => key === 'incomplete');
  const tabs = [
    ...(data ?? [])
      .filter(({ active, code }) => active || code === chosen)
      .map((subbucket) => ({
        code: subbucket.code,
        label: incompleteSubbucketLabel(subbucket, t),
        count: subbucket.count ?? 0,
      })),
    { code: '', label: t('orders.allIncomplete'), count: incompleteColumn?.count },
  ];
  if (error && !data) return <FailureAlert error={error} onRetry={() => void refetch()} />;
  return (
    <nav className={classes.tabs} aria-label={t('orders.incompleteSubstatusesTitle')}>
      {isPending ? (
        <span role="status">
          <Loader size="xs" /> {t('common.loading')}
        </span>
      ) : (
        <ScrollStrip className={classes.strip} current={board.isPending ? '' : `incomplete ${chosen}`}>
          {tabs.map(({ code, label, count }) => (
            <button
              key={code}
              type="button"
              className={classes.tab}
              aria-current={code === chosen || undefined}
              onClick={() => change({ sub: code })}
            >
              <span dir="auto">{label}</span> <span className={classes.count}>{count}</span>
            </button>
          ))}
        </ScrollStrip>
      )}
    </nav>
  );
}
