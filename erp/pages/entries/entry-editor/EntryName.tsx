import { useQuery } from '@tanstack/react-query';
import { chartQueries, preferredName } from '../../../api/books/chart';
import { useTranslation } from '../../../frame/useTranslation';
import type { EntryValues } from './entryDraft';

/** Describes a new entry until it is posted. */
export function EntryName({ etype, category_id, amount, entry_date }: EntryValues) {
  const { t } = useTranslation();
  const categories = useQuery(chartQueries.categories());
  const category = etype !== 'transfer' && categories.data?.find(({ id }) => id === category_id);
  return (
    <>
      <b>{amount}</b> · {entry_date} ·{' '}
      <bdi>{category ? preferredName(category) : t(`entries.entryType.${etype}`)}</bdi>
    </>
  );
}
