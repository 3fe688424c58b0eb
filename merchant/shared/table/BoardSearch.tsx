import { ActionIcon, Badge } from '@mantine/core';
import IconFilter from '@tabler/icons-react/icons/IconFilter';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useTranslation } from 'react-i18next';
import { SearchField } from '../../../common/office/table/SearchField';
import classes from './toolbar.module.css';

interface BoardSearchProps {
  label: string;
  value: string;
  onChange: (text: string) => void;
  /** How many records the filters let through, or a sign that they are still being counted. */
  count?: number | string | undefined;
  filtersShown: boolean;
  /** What the button for the filters is called. */
  filtersLabel?: string;
  onToggleFilters: () => void;
}

const SEARCH_DELAY = 400;
const BEGINS_LATIN = /^\p{Script=Latin}/u;

/** Searches the list below it, counts what was found, and opens the other filters. */
export function BoardSearch(props: BoardSearchProps) {
  const { t } = useTranslation();
  const { label, count, filtersShown, onToggleFilters, ...rest } = props;
  const { filtersLabel = t('orders.toggleFilters'), ...search } = rest;
  return (
    <SearchField
      className={classes.search}
      aria-label={label}
      placeholder={label}
      // Where there is no room for all of a hint that is still English, it would lose its beginning in Arabic pages.
      attributes={{ input: { dir: search.value === '' && BEGINS_LATIN.test(label) ? 'ltr' : undefined } }}
      pause={SEARCH_DELAY}
      leftSection={<IconSearch size={18} stroke={1.6} />}
      rightSectionWidth={116}
      rightSection={
        <span className={classes['search-end']}>
          {count !== undefined && (
            <Badge color="gray" c="inherit" radius="xl" className="crm-numbers">
              {count}
            </Badge>
          )}
          <ActionIcon
            size="input-xs"
            className={classes.toggle}
            title={filtersLabel}
            aria-label={filtersLabel}
            aria-pressed={filtersShown}
            onClick={onToggleFilters}
          >
            <IconFilter size={18} stroke={1.6} />
          </ActionIcon>
        </span>
      }
      {...search}
    />
  );
}
