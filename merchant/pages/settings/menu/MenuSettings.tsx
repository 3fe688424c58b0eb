import { CloseButton, Group, Text, TextInput } from '@mantine/core';
import IconEye from '@tabler/icons-react/icons/IconEye';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import { Sortable } from '../../../../common/office/table/Sortable';
import { menuChanges } from '../../../api/settings/menuSettings';
import type { HrmRole } from '../../../api/staff/roles';
import { expandMenuKeyAliases } from '../../../frame/menuAliases';
import { findMenuItem } from '../../../frame/menuTree';
import type { MenuVisibilityRow } from '../../../frame/session';
import { Notice } from '../shared/Notice';
import { MenuGroupCard } from './MenuGroupCard';
import classes from './MenuSettings.module.css';
import { DRAG_DISTANCE, type MenuTreeControls, sortSiblings } from './MenuTree';
import {
  countRoleOverrides,
  countShown,
  hiddenAncestors,
  keysToShow,
  keyToHide,
  menuItemMatches,
  readMenuScope,
} from './menuScope';
import { useVisibilityChange } from './useVisibilityChange';

interface MenuSettingsProps {
  rows: readonly MenuVisibilityRow[];
  /** Null for the whole company. */
  role: HrmRole | null;
  isLayout: boolean;
}

export function MenuSettings({ rows, role, isLayout }: MenuSettingsProps) {
  const { t } = useTranslation();
  const [search, setSearch] = useState('');
  const [expanded, setExpanded] = useState<ReadonlySet<string>>(new Set());
  const roleId = role?.id ?? null;
  const scope = readMenuScope(rows, roleId);
  const overrides = roleId === null ? countRoleOverrides(rows) : 0;

  const visibility = useVisibilityChange(role);
  const global = useChange(menuChanges.useGlobal);
  const positions = useChange(menuChanges.setPositions);

  const query = search.trim().toLowerCase();
  const shownEntries = query
    ? scope.entries.filter((item) => menuItemMatches(item, query, t))
    : scope.entries;
  const count = countShown(scope.entries, scope);

  function show(menuKey: string) {
    visibility.press({ keys: keysToShow(menuKey, scope), visible: true, role_id: roleId });
  }
  const controls: MenuTreeControls = {
    scope,
    canDrag: isLayout && !query && !positions.isPending,
    itemTab: isLayout && !query ? 0 : undefined,
    order: positions.shown?.ordered_keys,
    pendingKeys: visibility.shown?.keys,
    isClearing: global.isPending,
    toggle(menuKey, visible) {
      if (!visible) {
        visibility.press({ keys: [keyToHide(menuKey, scope)], visible, role_id: roleId });
        return;
      }
      const ancestors = hiddenAncestors(menuKey, scope);
      if (ancestors.length === 0) {
        show(menuKey);
        return;
      }
      const names = ancestors.map((key) => {
        const item = findMenuItem(key);
        return item ? t(item.labelKey) : key;
      });
      openConfirmDialog(t('settings.menuRevealBody', { ancestors: names.join(', ') }), () => show(menuKey), {
        title: t('settings.menuRevealTitle'),
        danger: false,
      });
    },
    followCompany(menuKey) {
      if (roleId !== null) global.press({ keys: expandMenuKeyAliases(menuKey), role_id: roleId });
    },
    reorder: (keys) => positions.press({ ordered_keys: keys, role_id: roleId }),
  };

  function toggleExpanded(menuKey: string) {
    const next = new Set(expanded);
    if (!next.delete(menuKey)) next.add(menuKey);
    setExpanded(next);
  }

  return (
    <>
      {overrides > 0 && (
        <Notice
          color="yellow"
          title={t('settings.menuRoleOverrideTitle')}
          text={t('settings.menuRoleOverrideBody', { count: overrides })}
        />
      )}
      <Group justify="space-between">
        <TextInput
          w={{ base: '100%', sm: 420 }}
          aria-label={t('settings.menuSearch')}
          placeholder={t('settings.menuSearch')}
          leftSection={<IconSearch size={16} stroke={1.6} />}
          rightSection={
            search && (
              <CloseButton size="sm" aria-label={t('shell.clearSearch')} onClick={() => setSearch('')} />
            )
          }
          value={search}
          onChange={(event) => setSearch(event.currentTarget.value)}
        />
        <div className={classes.count}>
          <IconEye size={16} stroke={1.6} />
          <Ltr>
            <b>{count.shown}</b> / {count.all}
          </Ltr>
          {t('settings.menuVisible')}
        </div>
      </Group>
      {shownEntries.length === 0 ? (
        <Text c="dimmed" ta="center" p="xl">
          {t('shell.noMenuMatches')}
        </Text>
      ) : (
        <Sortable
          direction="grid"
          distance={DRAG_DISTANCE}
          ids={shownEntries.map(({ menuKey }) => menuKey)}
          onReorder={controls.reorder}
        >
          <div className={classes.grid} data-rows>
            {sortSiblings(shownEntries, controls.order).map((item) => (
              <MenuGroupCard
                key={item.menuKey}
                item={item}
                controls={controls}
                isExpanded={Boolean(query) || expanded.has(item.menuKey)}
                onExpand={query ? undefined : () => toggleExpanded(item.menuKey)}
              />
            ))}
          </div>
          <FailureAlert
            title={t('common.error')}
            error={visibility.error ?? global.error ?? positions.error}
          />
        </Sortable>
      )}
    </>
  );
}
