import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { showSuccessToast } from '../../common/office/toasts';
import {
  type BoardModule,
  createStatusDefinition,
  deleteStatusDefinition,
  listStatusDefinitions,
  reorderStatusDefinitions,
  transferStatusContacts,
  updateStatusDefinition,
} from '../api/statusDefinitions';
import { tellysalesKeys } from '../api/telesales';
import { upsellStatusKeys } from '../api/upsellStatus';

/** Where each board keeps all its buckets, and what else of it shows them or their contacts. */
const CACHE = {
  upselling: {
    list: upsellStatusKeys.definitions(false),
    others: [upsellStatusKeys.definitions(), upsellStatusKeys.definitionCounts(), upsellStatusKeys.lists()],
  },
  tellysales: {
    list: tellysalesKeys.manageDefinitions(false),
    others: [tellysalesKeys.definitions(), tellysalesKeys.counts(), tellysalesKeys.lists()],
  },
};

/** The buckets of a sales board, hidden ones included, and every change to them. Each change reports its success. */
export function useStatusDefinitions(module: BoardModule, { enabled = true } = {}) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const { list, others } = CACHE[module];

  const definitions = useQuery({
    queryKey: list,
    queryFn: () => listStatusDefinitions(module, false),
    enabled,
  });

  const report = async (message: string) => {
    await Promise.all([list, ...others].map((queryKey) => queryClient.invalidateQueries({ queryKey })));
    showSuccessToast(message);
  };

  return {
    definitions,
    create: useMutation({
      mutationFn: (label: string) => createStatusDefinition(module, label),
      onSuccess: () => report(t('upsellStatus.statusCreated')),
    }),
    update: useMutation({
      mutationFn: (change: { code: string; changes: Parameters<typeof updateStatusDefinition>[2] }) =>
        updateStatusDefinition(module, change.code, change.changes),
      onSuccess: () => report(t('upsellStatus.statusUpdated')),
    }),
    /** Hides a bucket, or deletes a hidden one for good. */
    remove: useMutation({
      mutationFn: ({ code, permanent }: { code: string; permanent: boolean }) =>
        deleteStatusDefinition(module, code, { permanent }),
      onSuccess: (_answer, { permanent }) =>
        report(t(permanent ? 'upsellStatus.statusPermanentlyDeleted' : 'upsellStatus.statusHidden')),
    }),
    reorder: useMutation({
      mutationFn: (codes: readonly string[]) => reorderStatusDefinitions(module, codes),
      onSuccess: () => report(t('upsellStatus.statusReordered')),
    }),
    transfer: useMutation({
      mutationFn: ({ from, to }: { from: string; to: string }) => transferStatusContacts(module, from, to),
      onSuccess: ({ moved }) => report(t('upsellStatus.statusTransferred', { count: moved })),
    }),
  };
}
