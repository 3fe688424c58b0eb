import { ActionIcon, Combobox, Loader, TextInput, useCombobox } from '@mantine/core';
import { useDebouncedValue } from '@mantine/hooks';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useNavigate } from 'react-router';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import { FROM_LIST } from '../../shared/BackLink';
import classes from './HeaderSearch.module.css';
import { HeaderSearchResults } from './HeaderSearchResults';
import { MIN_QUERY, useHeaderSearch } from './useHeaderSearch';

const SEARCH_DELAY_MS = 250;
/** Prevents opening when the mouse only passes over the button. */
const HOVER_DELAY_MS = 100;
const focusIt = (element: HTMLElement | null) => element?.focus();

/** The search for orders in the header. It is a button until it is hovered or clicked. */
export function HeaderSearch() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const isNarrow = useScreenUpTo('uprightTablet');
  /** `focus`: whether the element that is shown next gets the focus. */
  const [box, setBox] = useState({ open: false, focus: false });
  const [text, setText] = useState('');
  const [debouncedText] = useDebouncedValue(text.trim(), SEARCH_DELAY_MS);
  const query = text && debouncedText;
  const result = useHeaderSearch(query, box.open);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  function show(open: boolean, focus = false) {
    clearTimeout(timer.current);
    setBox({ open, focus });
  }

  function showSoon(open: boolean) {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => show(open), open ? HOVER_DELAY_MS : SEARCH_DELAY_MS);
  }

  const combobox = useCombobox({
    opened: box.open && query.length >= MIN_QUERY && !result.isLoading,
    onOpenedChange: (opened) => !opened && show(false),
  });

  function openOrder(id: string) {
    show(false);
    setText('');
    navigate(`/orders/${id}`, { state: FROM_LIST });
  }

  return (
    // Always has the size of the button, so that nothing moves when the field opens.
    <div className={classes.place}>
      {!box.open && (
        <ActionIcon
          ref={box.focus ? focusIt : undefined}
          aria-label={t('header.search')}
          onClick={() => show(true, true)}
          onPointerEnter={() => !isNarrow && showSoon(true)}
          onPointerLeave={() => clearTimeout(timer.current)}
          onPointerDown={() => clearTimeout(timer.current)}
        >
          <IconSearch size={20} stroke={1.6} />
        </ActionIcon>
      )}
      {box.open && (
        // The dropdown is rendered inside, so that moving the mouse into it doesn't count as leaving the search.
        <search
          className={classes.box}
          onPointerEnter={() => clearTimeout(timer.current)}
          onPointerLeave={({ currentTarget }) => {
            if (!isNarrow && !currentTarget.contains(document.activeElement)) showSoon(false);
          }}
          onKeyDown={({ key }) => key === 'Escape' && show(false, true)}
          onFocus={() => clearTimeout(timer.current)}
          onBlur={({ currentTarget, relatedTarget }) => {
            if (!currentTarget.contains(relatedTarget)) showSoon(false);
          }}
        >
          <Combobox
            store={combobox}
            onOptionSubmit={openOrder}
            withinPortal={false}
            position="bottom-start"
            // The phone's field is too narrow for a table of orders.
            width={isNarrow ? 300 : 'target'}
          >
            <Combobox.Target withExpandedAttribute>
              <TextInput
                ref={box.focus ? focusIt : undefined}
                value={text}
                onChange={(event) => {
                  clearTimeout(timer.current);
                  setText(event.currentTarget.value);
                }}
                placeholder={t('header.searchPlaceholder')}
                aria-label={t('header.searchPlaceholder')}
                leftSection={<IconSearch size={16} stroke={1.6} />}
                rightSection={result.isLoading && <Loader size={16} />}
              />
            </Combobox.Target>
            <Combobox.Dropdown
              // Keeps the focus in the field. On blur the list would close before the click arrives.
              onMouseDown={(event) => event.preventDefault()}
              // The router prevents the default of links that open here. After opening a new tab the list stays.
              onClick={(event) => event.defaultPrevented && show(false)}
            >
              <HeaderSearchResults result={result} />
            </Combobox.Dropdown>
          </Combobox>
        </search>
      )}
    </div>
  );
}
