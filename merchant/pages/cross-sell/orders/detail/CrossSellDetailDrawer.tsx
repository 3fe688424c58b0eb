import { Divider, SimpleGrid, Stack, Title } from '@mantine/core';
import { skipToken, useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../../common/office/Ltr';
import { SideDrawer } from '../../../../../common/office/SideDrawer';
import { DataTable } from '../../../../../common/office/table/DataTable';
import { formatAmountTrimmed } from '../../../../../common/office/values/amounts';
import { type CrossSellDetail, crossSellQueries } from '../../../../api/staff/crossSell';
import { CommissionRow } from './CommissionRow';

interface CrossSellDetailDrawerProps {
  orderId: number | null;
  onClose: () => void;
}

/** The original order, its changes, and the commission for each added item. */
export function CrossSellDetailDrawer({ orderId, onClose }: CrossSellDetailDrawerProps) {
  const { t } = useTranslation();
  const query = crossSellQueries.detail(orderId ?? 0);
  const detail = useQuery({ ...query, queryFn: orderId === null ? skipToken : query.queryFn });
  const invoice = detail.data?.invoice_no;
  return (
    <SideDrawer
      size="xl"
      opened={orderId !== null}
      onClose={onClose}
      title={invoice ? t('crossSell.detailTitle', { invoice }) : t('crossSell.title')}
    >
      <Loaded query={detail}>
        {({ id, original_items, final_items, cross_sell_items }) => (
          <Stack>
            <SimpleGrid cols={{ base: 1, sm: 2 }}>
              <Items title={t('crossSell.originalItems')} items={original_items} />
              <Items title={t('crossSell.finalItems')} items={final_items} />
            </SimpleGrid>
            <Divider />
            <Title order={3} size="h5">
              {t('crossSell.commissionBreakdown')}
            </Title>
            {cross_sell_items.map((item) => (
              <CommissionRow key={item.id} orderId={id} item={item} />
            ))}
          </Stack>
        )}
      </Loaded>
    </SideDrawer>
  );
}

function Items({ title, items }: { title: string; items: CrossSellDetail['final_items'] }) {
  const { t } = useTranslation();
  return (
    <section>
      <Title order={3} size="h5" mb={4}>
        {title}
      </Title>
      <DataTable
        minWidth={280}
        rows={items}
        columns={[
          { head: t('crossSell.itemProduct'), cell: ({ item_name }) => <bdi>{item_name}</bdi> },
          { head: t('crossSell.itemQty'), end: true, cell: ({ qty }) => <Ltr>{qty}</Ltr> },
          {
            head: t('crossSell.itemLineTotal'),
            end: true,
            cell: ({ line_total }) => <Ltr>{formatAmountTrimmed(line_total)}</Ltr>,
          },
        ]}
      />
    </section>
  );
}
