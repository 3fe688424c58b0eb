/*
 * Renders the expanded menu: a search field, the entries, and a settings row at the foot. While
 * the field has text, a flat list of matches replaces the sections, which stay mounted but hidden.
 * The location decides which entries are marked as active, and a click on a link is passed on
 * through `onNavigate`.
 */
import { CloseButton, Text, TextInput } from '@mantine/core';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useLocation } from 'react-router';
import type { MenuItem } from '../../frame/menuCatalog';
import { activeMenuKeys, isMenuItemActive } from '../activeMenu';
import { MenuRow } from './MenuRow';
import { MenuSections } from './MenuSections';
import classes from './SidebarNav.module.css';
import { searchMenu } from './sidebarMenu';

interface FullMenuProps {
  entries: readonly MenuItem[];
  onNavigate(): void;
}

/** The whole menu with its search. */
export function FullMenu({ entries, onNavigate }: FullMenuProps) {
  const { t } = useTranslation();
  const { pathname, search } = useLocation();
  const [text, setText] = useState('');
  // The search gets the translated label, so it matches what the user reads rather than the key.
  const labelOf = ({ labelKey }: MenuItem) => t(labelKey);
  // Null means that no search is running, an empty list that nothing matches. Text of only spaces
  // counts as no search, so the sections stay visible.
  const matches = text.trim() ? searchMenu(entries, text, labelOf) : null;
  // Joined into one string, these keys also identify the mounted sections: they are rebuilt when
  // the set changes, not on each render.
  const activeKeys = activeMenuKeys(entries, pathname, search);

  // Clearing the text brings the sections back, in case the menu stays mounted after the link was
  // followed.
  const followMatch = () => {
    setText('');
    onNavigate();
  };
  return (
    <>
      <TextInput
        className={classes.search}
        value={text}
        onChange={(event) => setText(event.currentTarget.value)}
        placeholder={t('shell.searchMenu')}
        aria-label={t('shell.searchMenu')}
        leftSection={<IconSearch size={16} stroke={1.6} />}
        rightSection={
          text && <CloseButton size="sm" aria-label={t('shell.clearSearch')} onClick={() => setText('')} />
        }
        data-testid="sidebar-menu-search"
      />
      <div className={classes.scroll}>
        {matches?.map(({ item, label }) => (
          <MenuRow
            key={item.menuKey}
            icon={item.icon}
            label={label}
            to={item.path}
            active={isMenuItemActive(item, pathname, search)}
            onClick={followMatch}
            data-testid={`sidebar-search-${item.menuKey}`}
          />
        ))}
        {matches?.length === 0 && (
          <Text c="dimmed" size="sm" ta="center" py="md">
            {t('shell.noMenuMatches')}
          </Text>
        )}
        {/* Only hidden while searching, so that the opened groups stay open. */}
        <div hidden={matches !== null}>
          {/* Remounted for another page, so that only the groups that contain it are open. */}
          <MenuSections
            key={[...activeKeys].join()}
            entries={entries}
            activeKeys={activeKeys}
            onNavigate={onNavigate}
          />
        </div>
      </div>
      <div className={classes.foot}>
        <MenuRow
          icon="settingsMenu"
          label={t('shell.brimvaleSettings')}
          to="/settings"
          onClick={onNavigate}
          data-testid="sidebar-brimvale-settings"
        />
      </div>
    </>
  );
}
