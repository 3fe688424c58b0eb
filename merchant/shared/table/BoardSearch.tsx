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
  /** The number of matching records, or a placeholder while they are being counted. */
  count?: number | string | undefined;
  filtersShown: boolean;
  /** The label of the button for the filters. */
  filtersLabel?: string;
  onToggleFilters: () => void;
}

const SEARCH_DELAY = 400;
const STARTS_WITH_LATIN = /^\p{Script=Latin}/u;

/** The search field above a list, with the number of matches and a button for the other filters. */
export function BoardSearch(props: BoardSearchProps) {
  const { t } = useTranslation();
  const { label, count, filtersShown, onToggleFilters, ...rest } = props;
  const { filtersLabel = t('orders.toggleFilters'), ...search } = rest;
  return (
    <SearchField
      className={classes.search}
      aria-label={label}
      placeholder={label}
      // An untranslated placeholder that is too long would lose its beginning on right-to-left pages.
      attributes={{
        input: { dir: search.value === '' && STARTS_WITH_LATIN.test(label) ? 'ltr' : undefined },
      }}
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
