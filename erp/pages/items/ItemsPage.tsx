import { Button, Card, Stack, Switch, Text, Title } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { PageHead } from '../../../common/office/PageHead';
import { ListBar } from '../../../common/office/table/ListBar';
import { ListTable } from '../../../common/office/table/ListTable';
import { useColumns } from '../../../common/office/table/useColumns';
import { useListAddress } from '../../../common/office/table/useListAddress';
import { useWholeList } from '../../../common/office/table/useWholeList';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { chartQueries, preferredName } from '../../api/books/chart';
import { type Item, itemQueries } from '../../api/books/items';
import { reportQueries } from '../../api/books/reports';
import { useTranslation } from '../../frame/useTranslation';
import { maxDecimals } from '../../shared/figures/decimals';
import { MainActions } from '../../shared/MainActions';
import { NoPermissionNotice } from '../../shared/NoPermissionNotice';
import { useManageAllowed } from '../../shared/useManageAllowed';
import { EditItem } from './EditItem';
import { ItemCategorySelect } from './ItemCategorySelect';
import { ITEM_COLUMNS, Page } from './itemColumns';
import { NewItem } from './NewItem';

const START = { category_id: 0, inactive: false, ordering: '', page_size: 100 };

const filterItems = (items: readonly Item[], { inactive }: { inactive: boolean }) =>
  items.filter(({ active }) => active || inactive);

/** The items that the business buys and uses. Those with low stock are marked. */
export default function ItemsPage() {
  const { t } = useTranslation();
  const manage = useManageAllowed();
  const [isAdding, adding] = useDisclosure();
  const editing = useDialogFor<Item>();
  const address = useListAddress(START);
  const { category_id, inactive } = address.view;
  const items = {
    ...itemQueries.list({ category_id: category_id || null, include_inactive: true }),
    placeholderData: keepPreviousData,
  };
  const list = useWholeList(address, items, filterItems);
  const categories = useQuery(chartQueries.categories());
  const report = useQuery(reportQueries.items());
  const lowStockIds = useMemo(
    () =>
      new Set(report.data?.items.flatMap(({ item_id, is_low_stock }) => (is_low_stock ? item_id : [])) ?? []),
    [report.data],
  );
  const names = useMemo(
    () => new Map(categories.data?.map((category) => [category.id, preferredName(category)]) ?? []),
    [categories.data],
  );

  const decimals = maxDecimals(list.rows, ({ low_stock_qty }) => low_stock_qty ?? '');
  const newButton = (variant: 'filled' | 'default') =>
    manage.allowed && (
      <Button variant={variant} leftSection={<IconPlus size={16} stroke={1.6} />} onClick={adding.open}>
        {t('coa.items.newButton')}
      </Button>
    );

  return (
    <Stack>
      <PageHead title={t('coa.items.title')} note={t('coa.items.description')}>
        <MainActions>{newButton('filled')}</MainActions>
      </PageHead>
      {!manage.allowed && (
        <NoPermissionNotice title={t('coa.managementDisabledTitle')}>
          {t('coa.items.managementDisabledDescription')}
        </NoPermissionNotice>
      )}
      <Card padding={0}>
        <ListBar list={list}>
          <ItemCategorySelect
            actsAtOnce
            categories={categories}
            label={t('common.field.category')}
            placeholder={t('coa.items.categoryFilterPlaceholder')}
            value={category_id || null}
            onChange={(id) => address.set({ category_id: id ?? 0 })}
          />
          <Switch
            mb={8}
            label={t('coa.items.showInactive')}
            checked={inactive}
            onChange={(event) => address.set({ inactive: event.currentTarget.checked })}
          />
        </ListBar>
      </Card>
      <Card padding={0} component="section" aria-label={t('coa.items.title')}>
        <Title order={2} size="h3" px="md" pt="md" pb="xs">
          {t('coa.items.title')}
        </Title>
        {/* Without this report, items with low stock aren't marked. */}
        <FailureAlert
          title={t('common.field.lowStock')}
          error={report.error}
          onRetry={() => report.refetch()}
        />
        <Page value={{ lowStockIds, names, decimals, edit: manage.allowed ? editing.open : null }}>
          <ListTable
            list={list}
            columns={useColumns('items', ITEM_COLUMNS)}
            rowName={({ name }) => name}
            texts={{
              many: t('coa.items.many'),
              empty: t('coa.items.emptyTitle'),
              failed: t('coa.items.errorTitle'),
            }}
            emptyAction={
              <>
                <Text c="dimmed">{t('coa.items.emptyDescription')}</Text>
                {newButton('default')}
              </>
            }
          />
        </Page>
      </Card>
      <NewItem
        categories={categories}
        opened={isAdding}
        onClose={adding.close}
        onFailure={manage.noteFailure}
      />
      {editing.row && (
        <EditItem
          key={editing.key}
          item={editing.row}
          opened={editing.opened}
          onClose={editing.onClose}
          onFailure={manage.noteFailure}
        />
      )}
    </Stack>
  );
}
