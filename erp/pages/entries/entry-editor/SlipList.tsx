import { Button, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { chartQueries, preferredName } from '../../../api/books/chart';
import { useTranslation } from '../../../frame/useTranslation';
import { readableRefusal } from './postingSteps';
import classes from './SlipList.module.css';
import type { Slip } from './useSlips';

interface SlipListProps {
  slips: readonly Slip[];
  onEdit(slip: Slip): void;
  onRemove(id: string): void;
}

/** What has left the form and waits for somebody to look at it, with the reason. */
export function SlipList({ slips, onEdit, onRemove }: SlipListProps) {
  const { t } = useTranslation();
  const categories = useQuery(chartQueries.categories());
  if (slips.length === 0) return null;
  const purposeOf = ({ etype, category_id }: Slip['draft']['values']) => {
    const category = etype !== 'transfer' && categories.data?.find(({ id }) => id === category_id);
    return category ? preferredName(category) : t(`entries.entryType.${etype}`);
  };
  return (
    <ul className={classes.slips} aria-label={t('entries.create.notPostedYet')}>
      <Text component="li" role="presentation" size="xs" c="dimmed">
        {t('entries.create.notPostedYet')}
      </Text>
      {slips.map((slip) => {
        const { values } = slip.draft;
        return (
          <li key={slip.draft.id}>
            <Text component="span" truncate>
              <b>{values.amount}</b> · {values.entry_date} · <bdi>{purposeOf(values)}</bdi>
            </Text>
            <Button size="compact-sm" onClick={() => onEdit(slip)}>
              {t('common.actions.edit')}
            </Button>
            <Button size="compact-sm" variant="subtle" color="red" onClick={() => onRemove(slip.draft.id)}>
              {t('common.actions.remove')}
            </Button>
            {Boolean(slip.failure) && <p role="alert">{readableRefusal(slip.failure)}</p>}
          </li>
        );
      })}
    </ul>
  );
}
