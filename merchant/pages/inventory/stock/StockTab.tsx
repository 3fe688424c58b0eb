import { Button, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { PageCard } from '../../../../common/office/PageCard';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { type StockRow, stockQueries } from '../../../api/stock/inventory';
import { ShowIfPermitted } from '../../../frame/Gates';
import type { RowDialogKind } from '../shared/rowDialog';
import { StockFailure } from '../shared/StockFailure';
import { CogsLookup, type Sale } from './CogsLookup';
import { type LevelsView, StockLevels } from './StockLevels';
import { StockSettings } from './StockSettings';
import classes from './stock.module.css';

interface StockTabProps {
  canAdjust: boolean;
  view: LevelsView;
  onView: (view: LevelsView) => void;
  sale: Sale;
  onSale: (sale: Sale) => void;
  onOpen: (kind: RowDialogKind, row: StockRow) => void;
}

export function StockTab({ canAdjust, view, onView, sale, onSale, onOpen }: StockTabProps) {
  const { t } = useTranslation();
  const { data, error, isPending, refetch } = useQuery(stockQueries.levels());
  return (
    <div className={classes.stack}>
      {canAdjust && <StockSettings />}
      {error && <StockFailure error={error} onRetry={refetch} />}
      {isPending && <Text c="dimmed">{t('inventory.loading')}</Text>}
      {data?.length === 0 && (
        <PageCard title={t('inventory.levels')}>
          <ListMessage
            kind="empty"
            text={t('inventory.empty')}
            action={
              <ShowIfPermitted code="feature.product">
                <Button component={Link} to="/products/new" variant="filled">
                  {t('products.new')}
                </Button>
              </ShowIfPermitted>
            }
          />
        </PageCard>
      )}
      {data && data.length > 0 && (
        <StockLevels rows={data} view={view} onView={onView} onOpen={canAdjust ? onOpen : undefined} />
      )}
      <div className={classes.lookup}>
        <CogsLookup sale={sale} onSale={onSale} />
      </div>
    </div>
  );
}
