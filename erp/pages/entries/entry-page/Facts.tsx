import { SimpleGrid, Text } from '@mantine/core';
import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { PageCard } from '../../../../common/office/PageCard';
import { formatMoment } from '../../../../common/office/values/dates';
import { chartQueries, preferredName } from '../../../api/books/chart';
import type { Entry } from '../../../api/books/entries';
import { itemQueries } from '../../../api/books/items';
import { projectLabel, projectQueries } from '../../../api/books/projects';
import { partyQueries } from '../../../api/parties';
import { useTranslation } from '../../../frame/useTranslation';
import { formatDecimal } from '../../../shared/amounts';
import { MoneyText } from '../../../shared/MoneyText';

/** All fields of the entry, with names instead of ids. */
export function Facts({ entry }: { entry: Entry }) {
  const { t } = useTranslation();
  const categories = useQuery({ ...chartQueries.categories(), enabled: entry.category !== null });
  const projects = useQuery({ ...projectQueries.list(), enabled: entry.project_id !== null });
  const items = useQuery({ ...itemQueries.list({ include_inactive: true }), enabled: entry.item !== null });
  const ofParty = entry.on_behalf_kind === 'party';
  const onBehalfOf = ofParty ? <PartyName id={entry.on_behalf_party} /> : t('entries.onBehalfOf.business');
  return (
    <PageCard title={t('entries.detail.transactionInfo')}>
      <SimpleGrid cols={{ base: 2, sm: 3 }} component="dl" m={0}>
        <Fact label={t('common.field.date')}>{entry.entry_date}</Fact>
        <Fact label={t('common.field.type')}>{t(`entries.entryType.${entry.etype}`)}</Fact>
        <Fact label={t('common.field.category')}>{nameOrId(categories, entry.category, preferredName)}</Fact>
        <Fact label={t('common.field.party')}>
          <PartyName id={entry.party} />
        </Fact>
        <Fact label={t('common.field.project')}>{nameOrId(projects, entry.project_id, projectLabel)}</Fact>
        <Fact label={t('common.field.onBehalfOf')}>{onBehalfOf}</Fact>
        {entry.item !== null && (
          <>
            <Fact label={t('common.field.item')}>
              {nameOrId(items, entry.item, ({ name, unit }) => (unit ? `${name} (${unit})` : name))}
            </Fact>
            {entry.qty && <Fact label={t('common.field.quantity')}>{formatDecimal(entry.qty)}</Fact>}
            {entry.unit_price && (
              <Fact label={t('common.field.unitPrice')}>
                <MoneyText value={entry.unit_price} suffix={entry.currency_code} />
              </Fact>
            )}
          </>
        )}
        <Fact label={t('common.field.description')}>{entry.description}</Fact>
        <Fact label={t('common.field.created')}>{formatMoment(entry.created_at)}</Fact>
        <Fact label={t('common.field.entryId')}>#{entry.id}</Fact>
      </SimpleGrid>
    </PageCard>
  );
}

const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <div>
    <Text component="dt" size="xs" c="dimmed">
      {label}
    </Text>
    <Text component="dd" m={0} fw={500} style={{ overflowWrap: 'anywhere' }}>
      <bdi>{children || '—'}</bdi>
    </Text>
  </div>
);

/** Shows the id if there is no name, or until it is loaded. */
function nameOrId<Row extends { id: number }>(
  list: UseQueryResult<Row[]>,
  id: number | null,
  nameOf: (row: Row) => string,
): string | null {
  if (id === null) return null;
  const row = list.data?.find((one) => one.id === id);
  return row ? nameOf(row) : `#${id}`;
}

function PartyName({ id }: { id: number | null }) {
  const party = useQuery({ ...partyQueries.detail(id ?? 0), enabled: id !== null });
  if (id === null) return '—';
  return party.data?.name ?? `#${id}`;
}
