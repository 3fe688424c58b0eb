import { useDroppable } from '@dnd-kit/core';
import { SortableContext, useSortable } from '@dnd-kit/sortable';
import { ActionIcon, NativeSelect } from '@mantine/core';
import IconColumns from '@tabler/icons-react/icons/IconColumns';
import IconGripVertical from '@tabler/icons-react/icons/IconGripVertical';
import IconX from '@tabler/icons-react/icons/IconX';
import { useTranslation } from 'react-i18next';
import type { AnalyticsKpis, AnalyticsPeriod } from '../../../api/figures/analytics';
import type { DashboardLayoutItem, DashboardWidget } from '../../../api/figures/dashboards';
import classes from './Builder.module.css';
import { BuilderWidgetBody } from './BuilderWidgetBody';
import { CANVAS, type Dragged } from './dropOnCanvas';

interface DashboardCanvasProps {
  layout: DashboardLayoutItem[];
  widgets: readonly DashboardWidget[];
  kpis: AnalyticsKpis | undefined;
  range: AnalyticsPeriod;
  onChange: (layout: DashboardLayoutItem[]) => void;
}

/** Cards have different widths, so they don't move while dragging: a line marks the drop position. */
const keepPositions = () => null;

/** Four columns of cards, row by row in the order of the layout. */
export function DashboardCanvas({ layout, widgets, kpis, range, onChange }: DashboardCanvasProps) {
  const { t } = useTranslation();
  const { setNodeRef, isOver } = useDroppable({ id: CANVAS });
  return (
    <SortableContext items={layout} strategy={keepPositions}>
      <ul
        ref={setNodeRef}
        className={classes.canvas}
        aria-label={t('analytics.builder.title')}
        data-over={isOver || undefined}
      >
        {layout.map((item) => {
          const widget = widgets.find(({ widget_id }) => widget_id === item.widget_id);
          return (
            <SortableCanvasItem
              key={item.id}
              item={item}
              widget={widget}
              onSpan={(col_span) =>
                onChange(layout.map((one) => (one === item ? { ...item, col_span } : one)))
              }
              onRemove={() => onChange(layout.filter((one) => one !== item))}
            >
              <BuilderWidgetBody item={item} widget={widget} kpis={kpis} range={range} />
            </SortableCanvasItem>
          );
        })}
      </ul>
    </SortableContext>
  );
}

interface SortableCanvasItemProps {
  item: DashboardLayoutItem;
  widget: DashboardWidget | undefined;
  onSpan: (columns: number) => void;
  onRemove: () => void;
  children: React.ReactNode;
}

function SortableCanvasItem({ item, widget, onSpan, onRemove, children }: SortableCanvasItemProps) {
  const { t } = useTranslation();
  const {
    setNodeRef,
    setActivatorNodeRef,
    attributes,
    listeners,
    transform,
    isDragging,
    isOver,
    activeIndex,
    index,
  } = useSortable({ id: item.id, data: { kind: 'canvas' } satisfies Dragged });
  const { min_col_span: minSpan = 1, max_col_span: maxSpan = 4 } = widget ?? {};
  const spans = Array.from({ length: maxSpan - minSpan + 1 }, (_, offset) => String(minSpan + offset));
  // A card that was before this one is dropped after it.
  const isAfterDragged = activeIndex >= 0 && activeIndex < index;
  return (
    <li
      ref={setNodeRef}
      className={classes.card}
      data-dragging={isDragging || undefined}
      data-drop={isOver && !isDragging ? (isAfterDragged ? 'after' : 'before') : undefined}
      style={
        {
          '--span': item.col_span,
          transform: transform ? `translate(${transform.x}px, ${transform.y}px)` : undefined,
        } as React.CSSProperties
      }
    >
      <div className={classes.cardHead}>
        <ActionIcon
          ref={setActivatorNodeRef}
          {...attributes}
          {...listeners}
          size={28}
          className={classes.handle}
          aria-label={t('analytics.ana01.dragHandle')}
        >
          <IconGripVertical size={16} stroke={1.6} />
        </ActionIcon>
        <NativeSelect
          size="xs"
          variant="unstyled"
          w={76}
          leftSection={<IconColumns size={16} stroke={1.6} />}
          aria-label={t('analytics.builder.colSpan')}
          data={spans}
          value={String(item.col_span)}
          onChange={(event) => onSpan(Number(event.currentTarget.value))}
        />
        <ActionIcon size={28} ms="auto" aria-label={t('common.remove')} onClick={onRemove}>
          <IconX size={16} stroke={1.6} />
        </ActionIcon>
      </div>
      <div className={classes.cardBody}>{children}</div>
    </li>
  );
}
