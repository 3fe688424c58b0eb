import { Badge, Button, Tooltip } from '@mantine/core';
import IconEyeCheck from '@tabler/icons-react/icons/IconEyeCheck';
import IconEyeOff from '@tabler/icons-react/icons/IconEyeOff';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StoredSwitch } from '../../../../common/office/form/StoredSwitch';
import { Ltr } from '../../../../common/office/Ltr';
import { Sortable, useSortableItem } from '../../../../common/office/table/Sortable';
import type { MenuItem } from '../../../frame/menuCatalog';
import { menuFunctionKey } from '../../../frame/menuTree';
import { useAuthStore } from '../../../frame/session';
import classes from './MenuSettings.module.css';
import { countShown, isShown, type MenuScope } from './menuScope';

export interface MenuTreeControls {
  scope: MenuScope;
  canDrag: boolean;
  /** Unchanged while a new order is being saved, so that the moved entry keeps the focus. */
  itemTab: 0 | undefined;
  /** Order of the siblings that were just moved, until it is saved. */
  order: readonly string[] | undefined;
  /** Keys of the entries whose visibility is being saved. */
  pendingKeys: readonly string[] | undefined;
  isClearing: boolean;
  toggle(menuKey: string, visible: boolean): void;
  followCompany(menuKey: string): void;
  reorder(menuKeys: string[]): void;
}

/** Distance in pixels before a drag starts, so that clicks on a card still work. */
export const DRAG_DISTANCE = 6;

/** Sorts siblings as they were just dropped, else by their saved order. */
export const sortSiblings = (items: readonly MenuItem[], order: readonly string[] | undefined) =>
  order && items[0] && order.includes(items[0].menuKey)
    ? order.flatMap((key) => items.filter(({ menuKey }) => menuKey === key))
    : items;

interface LevelProps {
  level: number;
  controls: MenuTreeControls;
}

export function MenuTreeLevel({ items, level, controls }: LevelProps & { items: readonly MenuItem[] }) {
  return (
    <Sortable
      direction="vertical"
      distance={DRAG_DISTANCE}
      ids={items.map(({ menuKey }) => menuKey)}
      onReorder={controls.reorder}
    >
      {sortSiblings(items, controls.order).map((item) => (
        <MenuTreeNode key={item.menuKey} item={item} level={level} controls={controls} />
      ))}
    </Sortable>
  );
}

function MenuTreeNode({ item, level, controls }: LevelProps & { item: MenuItem }) {
  const { t } = useTranslation();
  const { item: sortableItem, handle } = useSortableItem(item.menuKey, { disabled: !controls.canDrag });
  const { submenus = [] } = item;
  return (
    <div
      data-layout={controls.canDrag || undefined}
      className={classes.node}
      tabIndex={controls.itemTab}
      {...handle}
      {...(controls.canDrag && { role: 'group', 'aria-label': t(item.labelKey) })}
      {...sortableItem}
    >
      <MenuTreeRow item={item} level={level} controls={controls} />
      {submenus.length > 0 && <MenuTreeLevel items={submenus} level={level + 1} controls={controls} />}
    </div>
  );
}

/** A menu entry with its switch. */
export function MenuTreeRow({
  item,
  level,
  controls,
  start,
}: LevelProps & { item: MenuItem; start?: ReactNode }) {
  const { t } = useTranslation();
  const { menuKey, labelKey, permissionCode, enabled, submenus = [] } = item;
  const { scope, pendingKeys, isClearing, toggle, followCompany } = controls;
  const status = useAuthStore(({ functions }) => functions[menuFunctionKey(menuKey)]?.status);
  const shown = isShown(menuKey, scope);
  const Eye = shown ? IconEyeCheck : IconEyeOff;
  const isOverridden = scope.overridden.has(menuKey);
  const hasMarks = isOverridden || status === 'off' || status === 'founder_only';
  const below = countShown(submenus, scope);

  return (
    <div className={classes.row} data-shown={shown} data-top={level === 0 || undefined}>
      {start}
      <Eye
        size={16}
        stroke={1.6}
        className={classes.eye}
        style={{ marginInlineStart: Math.max(0, level - 1) * 20 }}
      />
      <div className={classes.name}>
        <span
          className={classes.label}
          title={`${menuKey} · ${permissionCode ?? t('settings.visibilityOnly')}`}
        >
          {t(labelKey)}
        </span>
      </div>
      {!enabled && <Badge color="gray">{t('nav.comingSoon')}</Badge>}
      {level === 0 && below.all > 0 && (
        <Badge color="gray">
          <Ltr>
            {below.shown}/{below.all}
          </Ltr>
        </Badge>
      )}
      <StoredSwitch
        color="teal"
        aria-label={`${menuKey} ${shown ? 'visible' : 'hidden'}`}
        checked={shown}
        isPending={pendingKeys?.includes(menuKey)}
        isBlocked={pendingKeys !== undefined}
        onPress={(visible) => toggle(menuKey, visible)}
      />
      {hasMarks && (
        <div className={classes.marks}>
          {isOverridden && <Badge color="yellow">{t('settings.menuRoleOverrideBadge')}</Badge>}
          {status === 'off' && (
            <Tooltip multiline maw={320} label={t('settings.menuFnBlockedHint', { status })}>
              <Badge color="red">{t('settings.menuFnBlocked', { status })}</Badge>
            </Tooltip>
          )}
          {status === 'founder_only' && (
            <Tooltip multiline maw={320} label={t('settings.menuFnFounderOnlyHint')}>
              <Badge color="violet">{t('settings.menuFnFounderOnly')}</Badge>
            </Tooltip>
          )}
          {isOverridden && (
            <Button
              size="compact-xs"
              variant="transparent"
              disabled={isClearing}
              onClick={() => followCompany(menuKey)}
            >
              {t('settings.menuUseGlobal')}
            </Button>
          )}
        </div>
      )}
    </div>
  );
}
