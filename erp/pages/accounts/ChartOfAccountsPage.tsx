import { Button, Card, Select, Stack, Text, Title } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { PageHead } from '../../../common/office/PageHead';
import { ListBar } from '../../../common/office/table/ListBar';
import { ListTable } from '../../../common/office/table/ListTable';
import { SearchField } from '../../../common/office/table/SearchField';
import { useColumns } from '../../../common/office/table/useColumns';
import { useListAddress } from '../../../common/office/table/useListAddress';
import { useWholeList } from '../../../common/office/table/useWholeList';
import { ACCOUNT_TYPES, chartQueries } from '../../api/books/chart';
import { useTranslation } from '../../frame/useTranslation';
import { MainActions } from '../../shared/MainActions';
import { NoPermissionNotice } from '../../shared/NoPermissionNotice';
import { useManageAllowed } from '../../shared/useManageAllowed';
import { ACCOUNT_COLUMNS, chartOf, Page } from './accountColumns';
import { filterAccounts } from './filterAccounts';
import { NewAccount } from './NewAccount';

const START = { q: '', acct_type: '', status: '', ordering: '', page_size: 100 };

export default function ChartOfAccountsPage() {
  const { t } = useTranslation();
  const manage = useManageAllowed();
  const [isAdding, adding] = useDisclosure();
  const address = useListAddress(START);
  const columns = useColumns('accounts', ACCOUNT_COLUMNS);
  const list = useWholeList(address, chartQueries.accounts(), filterAccounts);
  const { acct_type, status } = address.view;
  const { isFiltered } = address;

  const accounts = useQuery(chartQueries.accounts()).data;
  const chart = useMemo(() => chartOf(accounts ?? []), [accounts]);

  const newButton = (variant: 'filled' | 'default') =>
    manage.allowed && (
      <Button variant={variant} leftSection={<IconPlus size={16} stroke={1.6} />} onClick={adding.open}>
        {t('coa.accounts.newButton')}
      </Button>
    );

  return (
    <Stack>
      <PageHead title={t('coa.accounts.title')} note={t('coa.accounts.description')}>
        <MainActions>{newButton('filled')}</MainActions>
      </PageHead>
      {!manage.allowed && (
        <NoPermissionNotice title={t('coa.managementDisabledTitle')}>
          {t('coa.accounts.managementDisabledDescription')}
        </NoPermissionNotice>
      )}
      <Card padding={0}>
        <ListBar list={list}>
          <SearchField
            style={{ flexBasis: 300 }}
            aria-label={t('common.search')}
            placeholder={t('coa.accounts.searchPlaceholder')}
            {...address.field('q')}
          />
          <Select
            label={t('common.field.type')}
            allowDeselect={false}
            clearable={acct_type !== ''}
            data={[
              { value: '', label: t('coa.accounts.typeAll') },
              ...ACCOUNT_TYPES.map((value) => ({ value, label: t(`coa.accounts.accountType.${value}`) })),
            ]}
            {...address.field('acct_type')}
          />
          <Select
            label={t('common.field.status')}
            allowDeselect={false}
            clearable={status !== ''}
            data={[
              { value: '', label: t('coa.accounts.statusAll') },
              { value: 'active', label: t('common.option.active') },
              { value: 'inactive', label: t('common.option.inactive') },
            ]}
            {...address.field('status')}
          />
        </ListBar>
      </Card>
      <Card padding={0} component="section" aria-label={t('coa.accounts.title')}>
        <Title order={2} size="h3" px="md" pt="md" pb="xs">
          {t('coa.accounts.title')}
        </Title>
        <Page value={chart}>
          <ListTable
            list={list}
            columns={columns}
            rowName={({ name }) => name}
            texts={{
              many: t('coa.accounts.many'),
              empty: t(isFiltered ? 'coa.accounts.emptyFilterTitle' : 'coa.accounts.emptyTitle'),
              failed: t('coa.accounts.errorTitle'),
            }}
            emptyAction={
              <>
                <Text c="dimmed">{t('coa.accounts.emptyDescription')}</Text>
                {newButton('default')}
              </>
            }
          />
        </Page>
      </Card>
      <NewAccount opened={isAdding} onClose={adding.close} onFailure={manage.noteFailure} />
    </Stack>
  );
}
