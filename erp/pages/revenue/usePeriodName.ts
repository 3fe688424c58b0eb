import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { periodQueries } from '../../api/books/periods';
import { useTranslation } from '../../frame/useTranslation';

/** Returns the name of a fiscal period, or its id if the period isn't in the list. */
export function usePeriodName(): (id: number) => string {
  const { t } = useTranslation();
  const { data } = useQuery(periodQueries.periods());
  return useMemo(() => {
    const names = new Map(
      data?.map(({ id, starts_on: start, ends_on: end, period_no: no, status }) => [
        id,
        t('revenue.filters.periodOption', {
          start,
          end,
          no,
          status: t(`common.option.${status}`, { defaultValue: status }),
        }),
      ]),
    );
    return (id) => names.get(id) ?? t('revenue.periodNotFound', { id });
  }, [data, t]);
}
