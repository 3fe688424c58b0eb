import { Anchor, Tooltip } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { Link } from 'react-router';
import type { DataColumn } from '../../../../common/office/table/DataTable';
import { partyQueries } from '../../../api/parties';
import type { TreasuryLoan } from '../../../api/treasury/treasury';
import { useTranslation } from '../../../frame/useTranslation';
import { formatRateAsPercent } from '../../../shared/amounts';
import { MoneyText } from '../../../shared/MoneyText';
import { StatusBadge } from '../../../shared/StatusBadge';

export function useLoanColumns(): DataColumn<TreasuryLoan>[] {
  const { t } = useTranslation();
  const parties = useQuery(partyQueries.list()).data?.results;
  const names = useMemo(() => new Map(parties?.map(({ id, name }) => [id, name])), [parties]);
  const withCaveat = (content: React.ReactNode) => (
    <Tooltip label={t('treasury.outstandingCaveat')}>
      <span>{content}</span>
    </Tooltip>
  );
  return [
    {
      head: t('common.field.name'),
      phone: [1, 'start'],
      cell: ({ id, name }) => (
        <Anchor component={Link} to={`/treasury/${id}`} fw={600} size="sm">
          {name}
        </Anchor>
      ),
    },
    {
      head: t('common.field.direction'),
      phone: [2, 'start'],
      cell: (loan) => t(`treasury.direction.${loan.direction}`),
    },
    {
      head: t('treasury.table.counterparty'),
      phone: [2, 'next'],
      cell: ({ counterparty_party_id: id }) => (
        <Anchor component={Link} to={`/parties/${id}`} size="sm">
          {names.get(id) ?? `#${id}`}
        </Anchor>
      ),
    },
    {
      head: t('common.field.principal'),
      phone: [3, 'start', 'named'],
      cell: ({ principal }) => <MoneyText value={principal} decimals={2} />,
      end: true,
    },
    {
      head: t('treasury.table.annualRate'),
      phone: [3, 'end', 'named'],
      cell: (loan) => <bdi dir="ltr">{formatRateAsPercent(loan.annual_interest_rate)}</bdi>,
      end: true,
    },
    {
      head: t('treasury.table.outstanding'),
      phone: [1, 'end'],
      cell: (loan) => withCaveat(<MoneyText value={loan.outstanding_principal} decimals={2} />),
      end: true,
    },
    {
      head: t('common.field.status'),
      phone: [2, 'end'],
      cell: ({ status }) => <StatusBadge status={status} label={t(`common.option.${status}`)} />,
    },
  ];
}
