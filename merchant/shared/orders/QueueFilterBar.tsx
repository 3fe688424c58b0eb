import { Button, Checkbox, NativeSelect } from '@mantine/core';
import IconArrowBackUp from '@tabler/icons-react/icons/IconArrowBackUp';
import type { ReactNode } from 'react';
import { SearchField } from '../../../common/office/table/SearchField';
import { ORDER_SORT_OPTIONS, QUEUE_SOURCE_OPTIONS } from '../../api/orders/orderHub';
import type { QueueFilters } from '../../api/sales/queueFilters';
import { DUPLICATE_DETECTION_FUNCTION_KEY } from '../../frame/functionKeys';
import { ShowIfReleased } from '../../frame/Gates';
import classes from './QueueFilterBar.module.css';

interface QueueFilterBarProps {
  value: QueueFilters;
  onChange: (changes: Partial<QueueFilters>) => void;
  onClear: () => void;
  showSourceControl?: boolean;
  /** The page's own controls, before the clear button. */
  extras?: ReactNode;
  /** The orders hub offers fewer sources than the sales queues. */
  sourceOptions?: readonly { value: string; label: string }[];
}

const ID = 'order-queue-style-filters';

const DATES = [
  { field: 'placed_at_gte', label: 'From date' },
  { field: 'placed_at_lte', label: 'To date' },
  { field: 'status_updated_at_gte', label: 'Updated from' },
  { field: 'status_updated_at_lte', label: 'Updated to' },
] as const;

const SCOPES = [
  { value: 'column', label: 'In this column' },
  { value: 'workflow', label: 'In this workflow' },
];

/** The filters above a list of orders. Its texts are English in every language. */
export function QueueFilterBar({
  value,
  onChange,
  onClear,
  showSourceControl = true,
  extras,
  sourceOptions = QUEUE_SOURCE_OPTIONS,
}: QueueFilterBarProps) {
  return (
    <div className={classes.bar}>
      {showSourceControl && (
        <NativeSelect
          id={`${ID}-source`}
          label="Source"
          data={[...sourceOptions]}
          value={value.source}
          onChange={(event) => onChange({ source: event.currentTarget.value })}
        />
      )}
      {DATES.map(({ field, label }) => (
        // Debounced, as a year that is being typed is 0002 at first.
        <SearchField
          key={field}
          id={`${ID}-${field}`}
          type="date"
          leftSection={null}
          label={label}
          value={value[field]}
          onChange={(day) => onChange({ [field]: day })}
        />
      ))}
      <NativeSelect
        id={`${ID}-ordering`}
        label="Sort by"
        data={ORDER_SORT_OPTIONS}
        value={value.ordering}
        onChange={(event) => onChange({ ordering: event.currentTarget.value })}
      />
      <div className={classes.boxes}>
        <Checkbox
          size="xs"
          id={`${ID}-unassigned`}
          label="Unassigned"
          checked={value.unassigned}
          onChange={(event) => onChange({ unassigned: event.currentTarget.checked })}
        />
        <ShowIfReleased featureKey={DUPLICATE_DETECTION_FUNCTION_KEY}>
          <Checkbox
            size="xs"
            id={`${ID}-duplicates`}
            label="Duplicates"
            checked={value.show_duplicates}
            onChange={(event) => onChange({ show_duplicates: event.currentTarget.checked })}
          />
          {value.show_duplicates && (
            <NativeSelect
              id={`${ID}-scope`}
              aria-label="Duplicates"
              data={SCOPES}
              value={value.duplicates_scope}
              onChange={(event) => onChange({ duplicates_scope: event.currentTarget.value })}
            />
          )}
        </ShowIfReleased>
      </div>
      {extras}
      <Button
        id={`${ID}-clear`}
        ms="auto"
        leftSection={<IconArrowBackUp size={16} stroke={1.6} />}
        onClick={onClear}
      >
        Clear
      </Button>
    </div>
  );
}
