import { Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { crossSellChanges, crossSellQueries } from '../../../api/staff/crossSell';
import { useAuthStore } from '../../../frame/session';
import { RateTable } from '../../../shared/commissions/RateTable';
import { RateForm } from './RateForm';

export function RatesPanel() {
  const { t } = useTranslation();
  const rates = useQuery(crossSellQueries.rates());
  const canManage = useAuthStore((state) => state.permissions.has('action.order.manage_cross_sell_rates'));
  return (
    <Stack maw={1240}>
      {canManage && (
        <PageCard>
          <RateForm />
        </PageCard>
      )}
      <PageCard>
        <Loaded query={rates}>
          {({ results }) => (
            <RateTable
              rates={results}
              empty={t('incompleteConversion.ratesEmpty')}
              headings={{
                product: t('crossSell.rateProduct'),
                employee: t('crossSell.columnEmployee'),
                amount: t('crossSell.rateAmount'),
              }}
              change={crossSellChanges.switchRate}
              buttons={
                canManage
                  ? { on: t('crossSell.activateRate'), off: t('crossSell.deactivateRate') }
                  : undefined
              }
            />
          )}
        </Loaded>
      </PageCard>
    </Stack>
  );
}
