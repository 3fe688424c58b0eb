import { ActionIcon } from '@mantine/core';
import IconGripVertical from '@tabler/icons-react/icons/IconGripVertical';
import IconX from '@tabler/icons-react/icons/IconX';
import { useTranslation } from 'react-i18next';
import { useSortableItem } from '../../../../../common/office/table/Sortable';
import { KpiCard, type KpiCardProps } from './KpiCard';
import classes from './MyDashboardCards.module.css';

interface SortableKpiCardProps extends Omit<KpiCardProps, 'controls'> {
  id: string;
  onRemove: () => void;
}

/** A KPI card with a drag handle. */
export function SortableKpiCard({ id, onRemove, ...card }: SortableKpiCardProps) {
  const { t } = useTranslation();
  const { item, handle, isDragging } = useSortableItem(id);
  return (
    <div {...item} className={classes.sortable} data-dragging={isDragging || undefined}>
      <KpiCard
        {...card}
        controls={
          <>
            <ActionIcon
              {...handle}
              size={24}
              className={classes.handle}
              aria-label={t('analytics.ana01.dragHandle')}
            >
              <IconGripVertical size={16} stroke={1.6} />
            </ActionIcon>
            <ActionIcon size={24} color="red" aria-label={t('common.remove')} onClick={onRemove}>
              <IconX size={16} stroke={1.6} />
            </ActionIcon>
          </>
        }
      />
    </div>
  );
}
