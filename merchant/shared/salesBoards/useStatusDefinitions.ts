import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../common/office/calls/useChange';
import { moveItem } from '../../../common/office/table/moveItem';
import { showSuccessToast, toastFailure } from '../../../common/office/toasts';
import {
  type BoardModule,
  type BucketDefinition,
  bucketChanges,
  bucketQueries,
} from '../../api/sales/statusDefinitions';

/**
 * The buckets of a sales board, including those in the recycle bin, with all changes to them. Each change shows a
 * notification with its result. `choose` is called with the code of the bucket to select after a change.
 */
export function useStatusDefinitions(module: BoardModule, choose: (code: string | null) => void) {
  const { t } = useTranslation();
  const query = useQuery(bucketQueries.all(module));
  const all = query.data ?? [];
  const active = all.filter((bucket) => bucket.active);

  const openBucket = (message: string) => (bucket: BucketDefinition) => {
    showSuccessToast(message);
    choose(bucket.code);
  };
  const update = useChange(bucketChanges.update, {
    onDone: openBucket(t('upsellStatus.statusUpdated')),
    onFailure: toastFailure,
  });
  const remove = useChange(bucketChanges.remove, {
    onDone(_, { code, permanent }) {
      showSuccessToast(t(permanent ? 'upsellStatus.statusPermanentlyDeleted' : 'upsellStatus.statusHidden'));
      if (!permanent) choose(active.find((bucket) => bucket.code !== code)?.code ?? null);
    },
    onFailure: toastFailure,
  });
  const reorder = useChange(bucketChanges.reorder, {
    onDone: () => showSuccessToast(t('upsellStatus.statusReordered')),
    onFailure: toastFailure,
  });

  return {
    query,
    active,
    inactive: all.filter((bucket) => !bucket.active),
    update: (code: string, changes: Parameters<typeof bucketChanges.update.run>[0]['changes']) =>
      update.press({ module, code, changes }),
    isUpdating: update.isPending,
    /** Moves a bucket to the recycle bin. */
    hide: (code: string) => remove.press({ module, code, permanent: false }),
    removeForGood: (code: string) => remove.press({ module, code, permanent: true }),
    isRemoving: remove.isPending,
    isMoving: reorder.isPending,
    /** One place up or down in the board's order. */
    move(code: string, step: -1 | 1) {
      const codes = active.map((bucket) => bucket.code);
      const from = codes.indexOf(code);
      const to = from + step;
      if (from < 0 || to < 0 || to >= codes.length) return;
      reorder.press({ module, codes: moveItem(codes, from, to) });
    },
  };
}

export type StatusDefinitions = ReturnType<typeof useStatusDefinitions>;
