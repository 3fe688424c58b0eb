import { Badge, Button, Group, Select, Stack } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import {
  offerChanges,
  offerQueries,
  type UpsellOfferType,
  upsellOfferStatusColor,
} from '../../../api/stock/upsellOffers';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';
import { nextStatuses, OFFER_TYPES } from './offerForm';

export function OfferList() {
  const { t } = useTranslation();
  const [type, setType] = useState<UpsellOfferType | ''>('');
  const offers = useQuery(offerQueries.offers(type));
  // Shared by all rows, so that only one offer is changed at a time.
  const setStatus = useChange(offerChanges.setStatus);

  return (
    <PageCard
      title={t('upsell.list')}
      end={
        <Select
          clearable
          aria-label={t('upsell.filterType')}
          placeholder={t('upsell.allTypes')}
          data={OFFER_TYPES.map(({ value, labelKey }) => ({ value, label: t(labelKey) }))}
          value={type || null}
          onChange={(value) => setType((value as UpsellOfferType | null) ?? '')}
        />
      }
    >
      <Stack>
        <Loaded query={offers}>
          {(rows) => (
            <DataTable
              striped={false}
              minWidth={900}
              rows={rows}
              empty={t('upsell.empty')}
              columns={[
                { head: t('upsell.code'), phone: [1, 'start'], cell: ({ code }) => <b>{code}</b> },
                {
                  head: t('upsell.nameBn'),
                  phone: [2, 'start'],
                  cell: ({ name_bn }) => <bdi>{name_bn}</bdi>,
                },
                { head: t('upsell.offerType'), phone: [3, 'start'], cell: ({ offer_type }) => offer_type },
                {
                  head: t('upsell.status'),
                  phone: [1, 'end'],
                  cell: ({ status }) => (
                    <Badge color={upsellOfferStatusColor(status)} miw="max-content">
                      {status}
                    </Badge>
                  ),
                },
                {
                  head: t('upsell.productId'),
                  phone: [3, 'next', 'named'],
                  end: true,
                  cell: ({ product_id }) => product_id,
                },
                {
                  head: t('upsell.unitPrice'),
                  phone: [2, 'end'],
                  end: true,
                  cell: ({ unit_price }) => (unit_price ? <ExactFigure value={unit_price} /> : '—'),
                },
                {
                  head: t('upsell.qty'),
                  phone: [3, 'end', 'named'],
                  end: true,
                  cell: ({ qty }) => <ExactFigure value={qty} />,
                },
                {
                  head: t('upsell.actions'),
                  phone: [4, 'end'],
                  cell: ({ id, status }) => (
                    <Group gap={4} wrap="nowrap">
                      {nextStatuses(status).map((next) => (
                        <Button
                          key={next.status}
                          px={{ base: 'md', sm: 'xs' }}
                          loading={setStatus.isPending}
                          onClick={() => setStatus.press({ id, status: next.status })}
                        >
                          {t(next.labelKey)}
                        </Button>
                      ))}
                    </Group>
                  ),
                },
              ]}
            />
          )}
        </Loaded>
        <FailureAlert title={t('common.error')} error={setStatus.error} />
      </Stack>
    </PageCard>
  );
}
