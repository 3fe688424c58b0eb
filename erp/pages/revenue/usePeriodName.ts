import { useQuery } from '@tanstack/react-query';
import { useMemo } from 'react';
import { periodQueries } from '../../api/books/periods';
import { useTranslation } from '../../frame/useTranslation';

/** How a fiscal period reads, whatever its status; one that is not in the list has its number. */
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
