import { Button, Card, Stack, Tabs, Text } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { keepPreviousData } from '@tanstack/react-query';
import { useState } from 'react';
import { useNavigate } from 'react-router';
import { PageHead } from '../../../../common/office/PageHead';
import { ListBar } from '../../../../common/office/table/ListBar';
import { ListTable } from '../../../../common/office/table/ListTable';
import { SearchField } from '../../../../common/office/table/SearchField';
import { useColumns } from '../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../common/office/table/useListAddress';
import { useWholeList } from '../../../../common/office/table/useWholeList';
import { showSuccessToast } from '../../../../common/office/toasts';
import { partyChanges, partyQueries } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import { MainActions } from '../../../shared/MainActions';
import { RowChange } from '../../../shared/RowChange';
import { useManageAllowed } from '../../../shared/useManageAllowed';
import { useRowChange } from '../../../shared/useRowChange';
import { NewParty } from './NewParty';
import { PARTY_COLUMNS } from './partyColumns';
import { usePartyTab } from './usePartyTab';
import { WalletFailure } from './WalletFailure';

/** Small pages, as each row loads its own wallet. */
const START = { q: '', ordering: '', page_size: 25 };

/** Customers, vendors, employees, owners and lenders. Archived ones are in a second tab. */
export default function PartiesPage() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const { isArchive, choose } = usePartyTab();
  const manage = useManageAllowed();
  const [isAdding, setAdding] = useState(false);
  const address = useListAddress(START);
  const columns = useColumns('parties', PARTY_COLUMNS);
  const parties = {
    ...partyQueries.register({ q: address.view.q, archived: isArchive }),
    placeholderData: keepPreviousData,
  };
  const list = useWholeList(address, parties);
  const restoring = useRowChange(partyChanges.restoreParty, {
    onDone: () => showSuccessToast(t('party.notification.restored')),
    onFailure: manage.noteFailure,
  });

  const newButton = (variant: 'filled' | 'default') =>
    manage.allowed &&
    !isArchive && (
      <Button
        variant={variant}
        leftSection={<IconPlus size={16} stroke={1.6} />}
        onClick={() => setAdding(true)}
      >
        {t('party.newParty')}
      </Button>
    );

  return (
    <Stack>
      <PageHead title={t('party.title')} note={t('party.description')}>
        <MainActions>{newButton('filled')}</MainActions>
      </PageHead>
      <Tabs value={isArchive ? 'archive' : 'active'} onChange={(tab) => choose(tab === 'archive')}>
        <Tabs.List>
          <Tabs.Tab value="active">{t('party.tabs.active')}</Tabs.Tab>
          <Tabs.Tab value="archive">{t('party.tabs.archive')}</Tabs.Tab>
        </Tabs.List>
        <Tabs.Panel value={isArchive ? 'archive' : 'active'} pt="md">
          {isArchive && (
            <Text c="dimmed" mb="sm">
              {t('party.emptyState.archiveDescription')}
            </Text>
          )}
          <Card padding={0}>
            <ListBar list={list}>
              <SearchField
                aria-label={t('common.search')}
                placeholder={t(isArchive ? 'party.searchArchivePlaceholder' : 'party.searchPlaceholder')}
                {...address.field('q')}
              />
            </ListBar>
            <WalletFailure parties={list.rows} />
            <RowChange value={manage.allowed ? restoring : null}>
              <ListTable
                list={list}
                columns={columns}
                rowName={({ name }) => name}
                onOpen={({ id }) => void navigate(`/parties/${id}`)}
                texts={{
                  many: t('party.title'),
                  empty: t(isArchive ? 'party.emptyState.archiveTitle' : 'party.emptyState.activeTitle'),
                  failed: t(isArchive ? 'party.error.loadArchived' : 'party.error.loadActive'),
                }}
                emptyAction={
                  <>
                    <Text c="dimmed">
                      {t(
                        isArchive
                          ? 'party.emptyState.archiveDescription'
                          : 'party.emptyState.activeDescription',
                      )}
                    </Text>
                    {newButton('default')}
                  </>
                }
              />
            </RowChange>
          </Card>
        </Tabs.Panel>
      </Tabs>
      <NewParty opened={isAdding} onClose={() => setAdding(false)} onFailure={manage.noteFailure} />
    </Stack>
  );
}
