import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { Sortable } from '../../../../common/office/table/Sortable';
import { toastFailure } from '../../../../common/office/toasts';
import { bucketChanges, statusDefinitionLabel } from '../../../api/sales/statusDefinitions';
import { BucketTab } from '../../../shared/salesBoards/BucketTab';
import { useBoardPermissions } from '../../../shared/salesBoards/useSalesBoard';
import { BoardTabs } from '../../../shared/table/BoardTabs';
import { CAMPAIGN_TAB } from './tellysalesView';
import type { TellysalesBoard } from './useTellysalesBoard';

interface BucketStripProps {
  board: TellysalesBoard;
  onSelect: (code: string) => void;
}

/** Tabs for buckets, campaign leads and data queues. Managers can reorder the buckets. */
export function BucketStrip({ board, onSelect }: BucketStripProps) {
  const { t } = useTranslation();
  const { canManage } = useBoardPermissions('tellysales');
  const { bucket, buckets, isLoading, queues, counts } = board;
  const reorder = useChange(bucketChanges.reorder, {
    onFailure: toastFailure,
  });
  const tab = (code: string) => ({
    code,
    count: counts && (counts[code] ?? 0),
    active: code === bucket,
    onSelect,
  });
  const bucketTabs = buckets.map((one) => (
    <BucketTab
      key={one.code}
      {...tab(one.code)}
      label={statusDefinitionLabel(one, t, 'tellysales')}
      sorting={canManage ? 'moves' : undefined}
    />
  ));
  return (
    <BoardTabs
      label={t('upsellStatus.statusListTitle')}
      // Only set once the data queues are loaded, as the current tab may be one of theirs, and is scrolled into view.
      current={queues.isLoading ? '' : bucket}
      isLoading={isLoading}
      {...board.missing}
    >
      {canManage ? (
        <Sortable
          ids={buckets.map(({ code }) => code)}
          direction="horizontal"
          onReorder={(codes) => reorder.press({ module: 'tellysales', codes })}
        >
          {bucketTabs}
        </Sortable>
      ) : (
        bucketTabs
      )}
      {!isLoading && <BucketTab {...tab(CAMPAIGN_TAB)} label={t('tellysales.campaignContacts')} />}
      {queues.withTab.map((queue) => (
        <BucketTab key={queue.code} {...tab(queue.code)} label={queue.label} note={queue.sub_label} />
      ))}
    </BoardTabs>
  );
}
