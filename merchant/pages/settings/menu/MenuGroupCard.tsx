import { ActionIcon } from '@mantine/core';
import { useResizeObserver } from '@mantine/hooks';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import { useTranslation } from 'react-i18next';
import { useSortableItem } from '../../../../common/office/table/Sortable';
import type { MenuItem } from '../../../frame/menuCatalog';
import classes from './MenuSettings.module.css';
import { type MenuTreeControls, MenuTreeLevel, MenuTreeRow } from './MenuTree';

interface MenuGroupCardProps {
  item: MenuItem;
  controls: MenuTreeControls;
  isExpanded: boolean;
  /** Undefined during a search, which expands the groups by itself. */
  onExpand: (() => void) | undefined;
}

/** Height of the grid's rows, and the gap below a card, in pixels. */
const ROW = 4;
const GAP = 14;

/** A top-level menu entry with all of its children. Expanding a card only moves those in the same column. */
export function MenuGroupCard({ item, controls, isExpanded, onExpand }: MenuGroupCardProps) {
  const { t } = useTranslation();
  const {
    item: sortableItem,
    handle,
    isDragging,
  } = useSortableItem(item.menuKey, { disabled: !controls.canDrag });
  const [contentRef, { height }] = useResizeObserver<HTMLDivElement>();
  const children = item.submenus ?? [];
  const hasChildren = children.length > 0;
  const Chevron = isExpanded ? IconChevronDown : IconChevronRight;

  return (
    <div
      className={classes.card}
      data-dragging={isDragging || undefined}
      data-layout={controls.canDrag || undefined}
      tabIndex={controls.itemTab}
      {...handle}
      // A group, as a button must not contain other controls.
      {...(controls.canDrag && { role: 'group', 'aria-label': t(item.labelKey) })}
      {...sortableItem}
      // Plus 2 px for the borders.
      style={{ ...sortableItem.style, gridRowEnd: `span ${Math.ceil((height + 2 + GAP) / ROW)}` }}
    >
      <div ref={contentRef}>
        <MenuTreeRow
          item={item}
          level={0}
          controls={controls}
          start={
            hasChildren ? (
              <ActionIcon
                variant="subtle"
                color="gray"
                size={24}
                aria-label={t(isExpanded ? 'settings.menuCollapse' : 'settings.menuExpand')}
                aria-expanded={isExpanded}
                disabled={!onExpand}
                onClick={onExpand}
              >
                <Chevron size={16} stroke={1.8} className={isExpanded ? undefined : 'crm-arrow'} />
              </ActionIcon>
            ) : (
              <span className={classes.noChevron} />
            )
          }
        />
        {hasChildren && isExpanded && (
          <div className={classes.below}>
            <MenuTreeLevel items={children} level={1} controls={controls} />
          </div>
        )}
      </div>
    </div>
  );
}
