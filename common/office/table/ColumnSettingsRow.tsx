import { ActionIcon, Switch } from '@mantine/core';
import IconArrowDown from '@tabler/icons-react/icons/IconArrowDown';
import IconArrowUp from '@tabler/icons-react/icons/IconArrowUp';
import IconGripVertical from '@tabler/icons-react/icons/IconGripVertical';
import { useLocalize } from '../words';
import classes from './ColumnSettings.module.css';
import { useSortableItem } from './Sortable';

interface ColumnSettingsRowProps {
  id: string;
  label: string;
  hidden: boolean;
  locked: boolean;
  onToggle: () => void;
  onMoveUp: () => void;
  onMoveDown: () => void;
  canMoveUp: boolean;
  canMoveDown: boolean;
}

export function ColumnSettingsRow({ id, label, hidden, locked, ...props }: ColumnSettingsRowProps) {
  const localize = useLocalize();
  const { item, handle } = useSortableItem(id, { disabled: locked });
  return (
    <div {...item} className={classes.row}>
      {locked ? (
        <span className={classes.handle} />
      ) : (
        <button type="button" {...handle} className={classes.handle} aria-label={localize('dragColumn')}>
          <IconGripVertical size={16} stroke={1.6} />
        </button>
      )}
      <span className={classes.label}>{label}</span>
      {!locked && (
        <>
          <ActionIcon
            size="input-xs"
            aria-label={localize('moveColumnUp')}
            disabled={!props.canMoveUp}
            onClick={props.onMoveUp}
          >
            <IconArrowUp size={16} stroke={1.6} />
          </ActionIcon>
          <ActionIcon
            size="input-xs"
            aria-label={localize('moveColumnDown')}
            disabled={!props.canMoveDown}
            onClick={props.onMoveDown}
          >
            <IconArrowDown size={16} stroke={1.6} />
          </ActionIcon>
        </>
      )}
      <Switch size="sm" aria-label={label} checked={!hidden} onChange={props.onToggle} />
    </div>
  );
}
