import { useSortableItem } from '../../../common/office/table/Sortable';
import classes from '../table/boardTabs.module.css';

interface BucketTabProps {
  code: string;
  label: string;
  /** The purpose of a data queue. */
  note?: string | null;
  /** Undefined until the count is loaded. */
  count: number | undefined;
  active: boolean;
  /** `moves`: it can be dragged; `makesRoom`: others can be dropped on its place. */
  sorting?: 'moves' | 'makesRoom' | undefined;
  onSelect: (code: string) => void;
}

/** A bucket or a data queue with the number of its contacts. */
export function BucketTab({ code, label, note, count, active, sorting, onSelect }: BucketTabProps) {
  const { item, handle, isDragging } = useSortableItem(code, { disabled: !sorting });
  return (
    <div {...item} className={classes.place} data-dragging={isDragging || undefined}>
      <button
        {...(sorting === 'moves' && handle)}
        type="button"
        className={classes.tab}
        title={label}
        aria-current={active || undefined}
        onClick={() => onSelect(code)}
      >
        <span>
          <span dir="auto">{label}</span>
          {note && (
            <small className={classes.note} dir="auto">
              {note}
            </small>
          )}
        </span>
        <span className={classes.count}>{count ?? '…'}</span>
      </button>
    </div>
  );
}
