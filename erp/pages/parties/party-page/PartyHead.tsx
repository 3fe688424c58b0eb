import { Anchor, Button } from '@mantine/core';
import IconArchive from '@tabler/icons-react/icons/IconArchive';
import IconChevronLeft from '@tabler/icons-react/icons/IconChevronLeft';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Link } from 'react-router';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageHead } from '../../../../common/office/PageHead';
import { showSuccessToast, toastFailure } from '../../../../common/office/toasts';
import { type Party, partyChanges, partyQueries } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import { MainActions } from '../../../shared/MainActions';
import { ArchiveDialog } from './ArchiveDialog';
import { EditParty } from './EditParty';

/** The party's name, the back link and the actions. */
export function PartyHead({ id, party }: { id: number; party: Party | undefined }) {
  const { t } = useTranslation();
  const wallet = useQuery(partyQueries.wallet(id));
  const [dialog, setDialog] = useState<'edit' | 'archive' | null>(null);
  const restore = useChange(partyChanges.restoreParty, {
    onDone: () => showSuccessToast(t('party.notification.restored')),
    onFailure: toastFailure,
  });
  const isArchived = party?.active === false;
  return (
    <div>
      <Anchor component={Link} to={isArchived ? '/parties?tab=archive' : '/parties'} size="sm" c="dimmed">
        <IconChevronLeft size={14} stroke={1.6} className="erp-arrow" style={{ verticalAlign: -2 }} />{' '}
        {t(isArchived ? 'party.breadcrumb.archive' : 'party.title')}
      </Anchor>
      <PageHead
        title={<bdi>{party?.name ?? t('party.detail.titleFallback', { id })}</bdi>}
        note={t('party.detail.walletCodeDescription', { wallet_code: wallet.data?.wallet_code ?? '—' })}
      >
        <MainActions>
          {isArchived ? (
            <Button
              variant="filled"
              color="teal"
              loading={restore.isPending}
              onClick={() => restore.press(id)}
            >
              {t('party.actions.restore')}
            </Button>
          ) : (
            <>
              <Button
                c="orange"
                leftSection={<IconArchive size={16} stroke={1.6} />}
                disabled={!party}
                onClick={() => setDialog('archive')}
              >
                {t('party.actions.archive')}
              </Button>
              <Button
                variant="filled"
                leftSection={<IconPencil size={16} stroke={1.6} />}
                disabled={!party}
                onClick={() => setDialog('edit')}
              >
                {t('common.actions.edit')}
              </Button>
            </>
          )}
        </MainActions>
      </PageHead>
      {party && (
        <>
          <EditParty party={party} opened={dialog === 'edit'} onClose={() => setDialog(null)} />
          <ArchiveDialog party={party} opened={dialog === 'archive'} onClose={() => setDialog(null)} />
        </>
      )}
    </div>
  );
}
