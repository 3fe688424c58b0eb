/*
 * Lists the elements as buttons and lets the user select them. The elements and the selection come
 * from the design store, and a click goes back to it through show or select. When the primary
 * element changes, an effect scrolls its row into view.
 */
import { Text } from '@mantine/core';
import { type MouseEvent, memo, useEffect, useMemo, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import type { PrintElement } from '../../../../../api/print/printLayout';
import { useDesign, useDesignEditor } from '../useDesign';
import classes from './inspector.module.css';

/** The list of elements, with the topmost one first. Locked elements can only be selected here. */
export function Layers() {
  const { t } = useTranslation();
  const elements = useDesign(({ layout }) => layout.elements);
  const selection = useDesign((editing) => editing.selection);
  // Sorts a copy, as sort works in place and this array belongs to the layout in the store.
  const rows = useMemo(() => [...elements].sort((one, other) => other.z - one.z), [elements]);
  const list = useRef<HTMLDivElement>(null);
  const primary = selection.at(-1);

  // Scrolls only the list, not the page around it.
  useEffect(() => {
    // Escaped, as an id may hold characters that would break the quoted selector. There may be no
    // match, for instance with nothing selected.
    const row = primary && list.current?.querySelector<HTMLElement>(`[data-layer="${CSS.escape(primary)}"]`);
    if (!row || !list.current) return;
    // Scrolls by the least distance that shows the whole row. A row at 300 with a height of 20, in
    // a list 200 high and scrolled to 0, ends at 320, so the list scrolls to 120. offsetTop counts
    // from the nearest positioned ancestor, which has to be the list for this to work.
    const { offsetTop, offsetHeight } = row;
    const { scrollTop, clientHeight } = list.current;
    if (offsetTop < scrollTop) list.current.scrollTop = offsetTop;
    else if (offsetTop + offsetHeight > scrollTop + clientHeight) {
      list.current.scrollTop = offsetTop + offsetHeight - clientHeight;
    }
  }, [primary]);

  return (
    <div className={classes.layers}>
      <Text component="h2" className={classes.title}>
        {t('settings.designer.layers')}
      </Text>
      <div ref={list} className={classes.layerList}>
        {rows.map((element) => (
          <Layer key={element.id} element={element} isSelected={selection.includes(element.id)} />
        ))}
      </div>
    </div>
  );
}

interface LayerProps {
  element: PrintElement;
  isSelected: boolean;
}

/**
 * Memoized, so a row whose element object and selected flag are unchanged is not rendered again
 * while others move.
 */
const Layer = memo(function Layer({ element, isSelected }: LayerProps) {
  const { store, select, show } = useDesignEditor();
  const { id, kind, locked, xMm, yMm } = element;
  function handleClick(event: MouseEvent) {
    // Read at the time of the click, so rows need not render again when the selection changes.
    // With Shift, a newly added id goes to the end, which makes it the primary element.
    const { selection } = store.getState();
    if (!event.shiftKey) show(id);
    else select(isSelected ? selection.filter((one) => one !== id) : [...selection, id]);
  }
  return (
    <button
      type="button"
      data-layer={id}
      data-locked={locked || undefined}
      aria-pressed={isSelected}
      className={classes.layer}
      onClick={handleClick}
    >
      {locked && '🔒 '}
      {kind} · {Math.round(xMm)},{Math.round(yMm)}
    </button>
  );
});
