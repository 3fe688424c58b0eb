import type { TablerIcon } from '@tabler/icons-react';
import classes from './Profile.module.css';

interface ProfileInfoChipProps {
  Icon: TablerIcon;
  label: string;
  value: string | null | undefined;
  emptyLabel: string;
}

export function ProfileInfoChip({ Icon, label, value, emptyLabel }: ProfileInfoChipProps) {
  const isFilled = Boolean(value?.trim());
  return (
    <div className={classes.chip} data-empty={!isFilled || undefined} title={label}>
      <span className={classes.chipIcon}>
        <Icon size={18} stroke={1.6} />
      </span>
      <div className={classes.chipText}>
        <span className={classes.chipLabel}>{label}</span>
        <bdi className={classes.chipValue}>{isFilled ? value : emptyLabel}</bdi>
      </div>
    </div>
  );
}
