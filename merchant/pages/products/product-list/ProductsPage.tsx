import { Alert, Button, Card, Select, Stack } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconRefresh from '@tabler/icons-react/icons/IconRefresh';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link, useNavigate } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageHead } from '../../../../common/office/PageHead';
import { ListBar } from '../../../../common/office/table/ListBar';
import { ListTable } from '../../../../common/office/table/ListTable';
import { SearchField } from '../../../../common/office/table/SearchField';
import { useColumns } from '../../../../common/office/table/useColumns';
import { useListAddress } from '../../../../common/office/table/useListAddress';
import { useWholeList } from '../../../../common/office/table/useWholeList';
import { storeQueries } from '../../../api/settings/storeConnections';
import {
  hasProductImport,
  PRODUCT_STATUS_OPTIONS,
  productChanges,
  productKeys,
  productQueries,
} from '../../../api/stock/products';
import { withBasePath } from '../../../frame/addresses';
import { ShowIfPermitted } from '../../../frame/Gates';
import { useAuthStore } from '../../../frame/session';
import { PRODUCT_COLUMNS } from './productColumns';
import classes from './products.module.css';

const START = { q: '', status: '', category: '', ordering: '', page_size: 50 };
/** The store takes some minutes to respond, so the list is refetched after these delays. */
const REFETCH_DELAYS_MS = [30_000, 120_000];

export default function ProductsPage() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const address = useListAddress(START);
  const { q, status, category } = address.view;
  const columns = useColumns('products', PRODUCT_COLUMNS);
  const list = useWholeList(address, productQueries.list({ q, status, category }));

  return (
    <Stack className="crm-page">
      <StoreSync>
        {(button) => (
          <PageHead title={t('products.title')}>
            <ShowIfPermitted code="feature.product">
              {button}
              <Button
                component={Link}
                to="/products/new"
                variant="filled"
                leftSection={<IconPlus size={16} stroke={1.6} />}
              >
                {t('products.new')}
              </Button>
            </ShowIfPermitted>
          </PageHead>
        )}
      </StoreSync>
      <Card padding={0} className={classes.list}>
        <ListBar list={list}>
          <SearchField
            aria-label={t('products.search')}
            placeholder={t('products.searchHint')}
            {...address.field('q')}
          />
          <Select
            clearable
            aria-label={t('products.status')}
            placeholder={t('products.allStatuses')}
            data={PRODUCT_STATUS_OPTIONS.map(({ value, labelKey }) => ({ value, label: t(labelKey) }))}
            {...address.field('status')}
            value={status || null}
          />
          <SearchField
            aria-label={t('products.category')}
            placeholder={t('products.category')}
            leftSection={null}
            {...address.field('category')}
          />
        </ListBar>
        <ListTable
          list={list}
          columns={columns}
          rowName={(product) => product.name_bn}
          texts={{ empty: t('products.empty'), many: t('products.title') }}
          emptyAction={
            <ShowIfPermitted code="feature.product">
              <Button component={Link} to="/products/new">
                {t('products.new')}
              </Button>
            </ShowIfPermitted>
          }
          onOpen={({ id }, inNewTab) => {
            const path = `/products/${id}`;
            if (inNewTab) window.open(withBasePath(path), '_blank', 'noopener');
            else void navigate(path);
          }}
        />
      </Card>
    </Stack>
  );
}

/** Provides the button that imports the web store's products, and shows the result above the page's header. */
function StoreSync({ children }: { children: (button: React.ReactNode) => React.ReactNode }) {
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const maySync = useAuthStore(({ permissions }) => permissions.has('feature.product'));
  const stores = useQuery({ ...storeQueries.connections(), enabled: maySync });
  const [isQueued, setIsQueued] = useState(false);
  const sync = useChange(productChanges.takeFromStore, {
    onDone() {
      setIsQueued(true);
      for (const pause of REFETCH_DELAYS_MS) {
        setTimeout(() => void queryClient.invalidateQueries({ queryKey: productKeys.lists() }), pause);
      }
    },
  });
  function press() {
    setIsQueued(false);
    sync.press();
  }
  return (
    <>
      <FailureAlert error={sync.error} />
      {isQueued && (
        <Alert color="teal" role="status">
          {t('products.syncQueued')}
        </Alert>
      )}
      {children(
        <Button
          leftSection={<IconRefresh size={16} stroke={1.6} />}
          disabled={!stores.data?.some(hasProductImport)}
          loading={sync.isPending}
          onClick={press}
        >
          {t('products.syncWebsite')}
        </Button>,
      )}
    </>
  );
}
