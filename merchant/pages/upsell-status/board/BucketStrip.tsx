import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { Sortable } from '../../../../common/office/table/Sortable';
import { toastFailure } from '../../../../common/office/toasts';
import { advancedSettingsQuery } from '../../../api/orders/orderSettings';
import { bucketChanges, bucketQueries, statusDefinitionLabel } from '../../../api/sales/statusDefinitions';
import { BucketTab } from '../../../shared/salesBoards/BucketTab';
import {
  type DataQueues,
  missingTabsFailure,
  useBoardPermissions,
} from '../../../shared/salesBoards/useSalesBoard';
import { BoardTabs } from '../../../shared/table/BoardTabs';
import { codesAfterDrop, type sortBucketTabs } from './upsellView';

interface BucketStripProps {
  tabs: ReturnType<typeof sortBucketTabs>;
  queues: DataQueues;
  bucket: string;
  onSelect: (code: string) => void;
}

/** Tabs for buckets and data queues. Managers can reorder the buckets. */
export function BucketStrip({ tabs, queues, bucket, onSelect }: BucketStripProps) {
  const { t } = useTranslation();
  const { canManage } = useBoardPermissions('upselling');
  const settings = useQuery(advancedSettingsQuery());
  const definitions = useQuery(bucketQueries.active('upselling'));
  const counting = useQuery(bucketQueries.counts('upselling'));
  const counts = counting.data;
  const reorder = useChange(bucketChanges.reorder, {
    onFailure: toastFailure,
  });
  const canSort = canManage && settings.data?.toggles.upsell_status_drag_enabled !== false;

  const tabElements = tabs.map((tab) => {
    const { code } = 'queue' in tab ? tab.queue : tab.bucket;
    const common = { code, count: counts && (counts[code] ?? 0), active: code === bucket, onSelect };
    return 'queue' in tab ? (
      <BucketTab
        key={code}
        {...common}
        label={tab.queue.label}
        note={tab.queue.sub_label}
        sorting={canSort ? 'makesRoom' : undefined}
      />
    ) : (
      <BucketTab
        key={code}
        {...common}
        label={statusDefinitionLabel(tab.bucket, t)}
        sorting={canSort ? 'moves' : undefined}
      />
    );
  });

  return (
    <BoardTabs
      label={t('upsellStatus.statusListTitle')}
      // Only set once its tab is rendered, which may be late for data queues, as it is scrolled into view.
      current={tabElements.some(({ key }) => key === bucket) ? bucket : ''}
      isLoading={definitions.isPending}
      {...missingTabsFailure(definitions, counting, ...queues.queries)}
    >
      {canSort ? (
        <Sortable
          ids={tabs.map((tab) => ('queue' in tab ? tab.queue : tab.bucket).code)}
          direction="horizontal"
          onReorder={(strip) =>
            reorder.press({ module: 'upselling', codes: codesAfterDrop(strip, definitions.data ?? []) })
          }
        >
          {tabElements}
        </Sortable>
      ) : (
        tabElements
      )}
    </BoardTabs>
  );
}
