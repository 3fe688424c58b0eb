import { useDraggable } from '@dnd-kit/core';
import { ActionIcon, Text, Title } from '@mantine/core';
import IconGripVertical from '@tabler/icons-react/icons/IconGripVertical';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useTranslation } from 'react-i18next';
import { type DashboardWidget, WIDGET_CATEGORIES } from '../../../api/figures/dashboards';
import { useWidgetTitle } from '../shared/useWidgetTitle';
import classes from './Builder.module.css';
import type { Dragged } from './dropOnCanvas';

interface WidgetLibraryProps {
  widgets: readonly DashboardWidget[];
  onAdd: (widget: DashboardWidget) => void;
}

/** All widgets by their kind, to be dragged onto the canvas or added to its end. */
export function WidgetLibrary({ widgets, onAdd }: WidgetLibraryProps) {
  const { t } = useTranslation();
  const groups = WIDGET_CATEGORIES.map((category) => ({
    category,
    entries: widgets.filter((widget) => widget.category === category),
  }));
  return (
    <aside className={classes.library} aria-label={t('analytics.builder.libraryTitle')}>
      <Title order={2} size={15}>
        {t('analytics.builder.libraryTitle')}
      </Title>
      {groups.map(
        ({ category, entries }) =>
          entries.length > 0 && (
            <section key={category}>
              <Text component="h3" size="xs" c="dimmed" fw={500} mt="sm" mb={4}>
                {t(`analytics.builder.category.${category}`)}
              </Text>
              {entries.map((widget) => (
                <WidgetLibraryItem key={widget.widget_id} widget={widget} onAdd={onAdd} />
              ))}
            </section>
          ),
      )}
    </aside>
  );
}

function WidgetLibraryItem({
  widget,
  onAdd,
}: Pick<WidgetLibraryProps, 'onAdd'> & { widget: DashboardWidget }) {
  const { t } = useTranslation();
  const title = useWidgetTitle()(widget);
  const { setNodeRef, attributes, listeners, isDragging } = useDraggable({
    id: `library-${widget.widget_id}`,
    data: { kind: 'library', widget } satisfies Dragged,
  });
  return (
    <div className={classes.entry} data-dragging={isDragging || undefined}>
      <span ref={setNodeRef} {...attributes} {...listeners} className={classes.entryName}>
        <IconGripVertical size={16} stroke={1.6} aria-hidden="true" />
        {title}
      </span>
      <ActionIcon size={28} aria-label={`${t('common.add')}: ${title}`} onClick={() => onAdd(widget)}>
        <IconPlus size={16} stroke={1.6} />
      </ActionIcon>
    </div>
  );
}
