import { Button, Checkbox, NativeSelect, TextInput } from '@mantine/core';
import IconArrowBackUp from '@tabler/icons-react/icons/IconArrowBackUp';
import type { ReactNode } from 'react';
import { ORDER_SORT_OPTIONS, QUEUE_SOURCE_OPTIONS } from '../../api/orders/orderHub';
import type { QueueFilters } from '../../api/sales/queueFilters';
import { DUPLICATE_DETECTION_FUNCTION_KEY } from '../../frame/functionKeys';
import { ShowIfReleased } from '../../frame/Gates';
import classes from './QueueFilterBar.module.css';

interface QueueFilterBarProps {
  value: QueueFilters;
  onChange: (filters: QueueFilters) => void;
  onClear: () => void;
  idPrefix?: string;
  showSourceControl?: boolean;
  showDuplicatesControls?: boolean;
  showUnassignedControl?: boolean;
  /** Controls of the page's own, before the clear button. */
  extras?: ReactNode;
  /** The orders hub offers fewer sources than the sales queues. */
  sourceOptions?: readonly { value: string; label: string }[];
}

const DATES = [
  { field: 'placedAtGte', label: 'From date' },
  { field: 'placedAtLte', label: 'To date' },
  { field: 'updatedAtGte', label: 'Updated from' },
  { field: 'updatedAtLte', label: 'Updated to' },
] as const;

const SCOPES = [
  { value: 'column', label: 'In this column' },
  { value: 'workflow', label: 'In this workflow' },
];

/** The filters above a list of orders. Its words are English in every language. */
export function QueueFilterBar({
  value,
  onChange,
  onClear,
  idPrefix = 'order-queue-style-filters',
  showSourceControl = true,
  showDuplicatesControls = true,
  showUnassignedControl = true,
  extras,
  sourceOptions = QUEUE_SOURCE_OPTIONS,
}: QueueFilterBarProps) {
  const change = (changed: Partial<QueueFilters>) => onChange({ ...value, ...changed });
  return (
    <div className={classes.bar}>
      {showSourceControl && (
        <NativeSelect
          id={`${idPrefix}-source`}
          label="Source"
          data={[...sourceOptions]}
          value={value.source}
          onChange={(event) => change({ source: event.currentTarget.value })}
        />
      )}
      {DATES.map(({ field, label }) => (
        <TextInput
          key={field}
          id={`${idPrefix}-${field}`}
          type="date"
          label={label}
          value={value[field]}
          onChange={(event) => change({ [field]: event.currentTarget.value })}
        />
      ))}
      <NativeSelect
        id={`${idPrefix}-ordering`}
        label="Sort by"
        data={ORDER_SORT_OPTIONS}
        value={value.ordering}
        onChange={(event) => change({ ordering: event.currentTarget.value })}
      />
      <div className={classes.boxes}>
        {showUnassignedControl && (
          <Checkbox
            size="xs"
            id={`${idPrefix}-unassigned`}
            label="Unassigned"
            checked={value.unassigned}
            onChange={(event) => change({ unassigned: event.currentTarget.checked })}
          />
        )}
        {showDuplicatesControls && (
          <ShowIfReleased featureKey={DUPLICATE_DETECTION_FUNCTION_KEY}>
            <Checkbox
              size="xs"
              id={`${idPrefix}-duplicates`}
              label="Duplicates"
              checked={value.showDuplicates}
              onChange={(event) => change({ showDuplicates: event.currentTarget.checked })}
            />
            {value.showDuplicates && (
              <NativeSelect
                id={`${idPrefix}-scope`}
                aria-label="Duplicates"
                data={SCOPES}
                value={value.duplicatesScope}
                onChange={(event) =>
                  change({
                    duplicatesScope: event.currentTarget.value === 'workflow' ? 'workflow' : 'column',
                  })
                }
              />
            )}
          </ShowIfReleased>
        )}
      </div>
      {extras}
      <Button
        id={`${idPrefix}-clear`}
        ms="auto"
        leftSection={<IconArrowBackUp size={16} stroke={1.6} />}
        onClick={onClear}
      >
        Clear
      </Button>
    </div>
  );
}
