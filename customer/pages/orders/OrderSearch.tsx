import { ActionIcon, Card, Collapse, Select, TextInput } from '@mantine/core';
import IconAdjustmentsHorizontal from '@tabler/icons-react/icons/IconAdjustmentsHorizontal';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useState } from 'react';
import { ORDER_STATUS_OPTIONS } from '../../api/orderStatus';
import type { OrderFilters } from '../../api/orders';
import classes from './OrderSearch.module.css';

type Chosen = Omit<OrderFilters, 'q'>;

interface OrderSearchProps {
  search: string;
  onSearch(text: string): void;
  filters: Chosen;
  onFilter(filters: Chosen): void;
}

export function OrderSearch({ search, onSearch, filters, onFilter }: OrderSearchProps) {
  const [opened, setOpened] = useState(false);
  const day = (label: string, name: string, field: 'date_from' | 'date_to', testId: string) => (
    <TextInput
      type="date"
      label={label}
      aria-label={name}
      value={filters[field] ?? ''}
      onChange={(event) => onFilter({ ...filters, [field]: event.currentTarget.value })}
      data-testid={testId}
    />
  );
  return (
    <Card className={classes.card}>
      <div className={classes.line}>
        <TextInput
          type="search"
          aria-label="Search orders"
          placeholder="Search orders"
          leftSection={<IconSearch size={18} stroke={1.6} />}
          leftSectionWidth={42}
          className={classes.search}
          value={search}
          onChange={(event) => onSearch(event.currentTarget.value)}
          data-testid="order-search-input"
        />
        <ActionIcon
          variant={opened ? 'light' : 'default'}
          color="teal"
          aria-label="Filters"
          aria-expanded={opened}
          onClick={() => setOpened(!opened)}
          data-testid="order-filters-toggle"
        >
          <IconAdjustmentsHorizontal size={18} stroke={1.6} />
        </ActionIcon>
      </div>
      <Collapse expanded={opened}>
        <div className={classes.filters}>
          <Select
            label="Status"
            placeholder="Status"
            clearable
            data={ORDER_STATUS_OPTIONS}
            value={filters.status ?? null}
            onChange={(status) => onFilter({ ...filters, status: status ?? '' })}
            data-testid="order-status-filter"
          />
          {day('From', 'Start date', 'date_from', 'order-date-from')}
          {day('To', 'End date', 'date_to', 'order-date-to')}
        </div>
      </Collapse>
    </Card>
  );
}
