import type { PrintLayout } from '../../../../api/print/printLayout';
import { type ElementBoxes, moveElements } from './operations';
import { type Design, designOf, type SavedTemplate, withSavedDesign } from './templateDesign';

/** The state of the designer, with undo and redo. */

export interface Editing extends Design {
  begun: SavedTemplate;
  /** Ids; the last one is the primary element, which has the handles and the inspector. */
  selection: readonly string[];
  past: readonly PrintLayout[];
  future: readonly PrintLayout[];
  isDirty: boolean;
  /** Current positions of the elements that are being dragged; null if there are none. */
  dragged: { boxes: ElementBoxes; isResized: boolean } | null;
}

export const UNDO_LIMIT = 50;

export const startEditing = (begun: SavedTemplate): Editing => ({
  ...designOf(begun),
  // Without the history of designs, which the page reads from the template itself.
  begun: { ...begun, style: { ...begun.style, designer_history: undefined } },
  selection: [],
  past: [],
  future: [],
  isDirty: false,
  dragged: null,
});

/** Ends dragging at the current position. A whole drag is a single undo step. */
export function endDrag(editing: Editing): Editing {
  const { dragged, layout } = editing;
  return dragged ? { ...withLayout(editing, moveElements(layout, dragged.boxes)), dragged: null } : editing;
}

/** Adds an undo step, unless nothing has changed. */
export function withLayout(editing: Editing, layout: PrintLayout): Editing {
  if (layout === editing.layout) return editing;
  const past = [...editing.past, editing.layout].slice(-UNDO_LIMIT);
  return { ...showLayout(editing, layout), past, future: [] };
}

export function undo(editing: Editing): Editing {
  const layout = editing.past.at(-1);
  if (!layout) return editing;
  return {
    ...showLayout(editing, layout),
    past: editing.past.slice(0, -1),
    future: [...editing.future, editing.layout],
  };
}

export function redo(editing: Editing): Editing {
  const layout = editing.future.at(-1);
  if (!layout) return editing;
  return {
    ...showLayout(editing, layout),
    past: [...editing.past, editing.layout],
    future: editing.future.slice(0, -1),
  };
}

/** Undoing all changes still counts as unsaved. Deselects elements that no longer exist. */
function showLayout(editing: Editing, layout: PrintLayout): Editing {
  const ids = new Set(layout.elements.map(({ id }) => id));
  const selection = editing.selection.every((id) => ids.has(id))
    ? editing.selection
    : editing.selection.filter((id) => ids.has(id));
  return { ...editing, layout, selection, isDirty: true };
}

/** Changes that were made while saving are still unsaved. */
export const markSaved = (editing: Editing, { layout, rules, brand }: Design): Editing => ({
  ...editing,
  begun: withSavedDesign({ layout, rules, brand }, editing.begun),
  isDirty: editing.layout !== layout || editing.rules !== rules || editing.brand !== brand,
});
