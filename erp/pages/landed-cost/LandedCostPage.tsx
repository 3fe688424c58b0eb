import { Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageHead } from '../../../common/office/PageHead';
import { reportQueries } from '../../api/books/reports';
import { useTranslation } from '../../frame/useTranslation';
import { FiguresLoader } from '../../shared/figures/FiguresLoader';
import { LandedCostForm } from './LandedCostForm';

/** Adds freight, duty and similar costs to the value of items. */
export default function LandedCostPage() {
  const { t } = useTranslation();
  const position = useQuery(reportQueries.inventoryRecon());
  return (
    <Stack className="erp-page">
      <PageHead title={t('iva.landedCost.title')} note={t('iva.landedCost.description')} />
      <Loaded query={position} skeleton={<FiguresLoader />}>
        {({ items }) => (
          <>
            <LandedCostForm items={items} />
            {items.length === 0 && <Text c="dimmed">{t('iva.landedCost.noItems')}</Text>}
          </>
        )}
      </Loaded>
    </Stack>
  );
}
