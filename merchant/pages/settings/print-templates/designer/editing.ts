import type { PrintLayout } from '../../../../api/print/printLayout';
import { type Boxes, placeElements } from './operations';
import { afterSaving, type Begun, type Design, designOf } from './templateDesign';

/** What is being edited, with its way back and forth. */

export interface Editing extends Design {
  begun: Begun;
  /** Ids; the last one is the primary element, which has the handles and the inspector. */
  selection: readonly string[];
  past: readonly PrintLayout[];
  future: readonly PrintLayout[];
  isDirty: boolean;
  /** Where the pointer has taken what it holds; null when nothing is held. */
  held: { boxes: Boxes; isResized: boolean } | null;
}

export const UNDO_LIMIT = 50;

export const startEditing = (begun: Begun): Editing => ({
  ...designOf(begun),
  // Without the earlier designs, which the page shows by itself.
  begun: { ...begun, style: { ...begun.style, designer_history: undefined } },
  selection: [],
  past: [],
  future: [],
  isDirty: false,
  held: null,
});

/** What the pointer held, stays where it is. A whole drag is one step. */
export function putDown(editing: Editing): Editing {
  const { held, layout } = editing;
  return held ? { ...withLayout(editing, placeElements(layout, held.boxes)), held: null } : editing;
}

/** One step that can be undone; none when nothing has changed. */
export function withLayout(editing: Editing, layout: PrintLayout): Editing {
  if (layout === editing.layout) return editing;
  const past = [...editing.past, editing.layout].slice(-UNDO_LIMIT);
  return { ...showing(editing, layout), past, future: [] };
}

export function undone(editing: Editing): Editing {
  const layout = editing.past.at(-1);
  if (!layout) return editing;
  return {
    ...showing(editing, layout),
    past: editing.past.slice(0, -1),
    future: [...editing.future, editing.layout],
  };
}

export function redone(editing: Editing): Editing {
  const layout = editing.future.at(-1);
  if (!layout) return editing;
  return {
    ...showing(editing, layout),
    past: [...editing.past, editing.layout],
    future: editing.future.slice(0, -1),
  };
}

/** Also on the way back to what is saved the work counts as unsaved. Nobody selects what is no longer there. */
function showing(editing: Editing, layout: PrintLayout): Editing {
  const ids = new Set(layout.elements.map(({ id }) => id));
  const selection = editing.selection.every((id) => ids.has(id))
    ? editing.selection
    : editing.selection.filter((id) => ids.has(id));
  return { ...editing, layout, selection, isDirty: true };
}

/** Whoever drew on while the save was under way, has unsaved work again. */
export const saved = (editing: Editing, { layout, rules, brand }: Design): Editing => ({
  ...editing,
  begun: afterSaving({ layout, rules, brand }, editing.begun),
  isDirty: editing.layout !== layout || editing.rules !== rules || editing.brand !== brand,
});
