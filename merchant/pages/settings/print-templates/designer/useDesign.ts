import { createContext, useContext } from 'react';
import { createStore, useStore } from 'zustand';
import type { ElementKind, PrintElement, PrintLayout } from '../../../../api/print/printLayout';
import type { DesignDraft } from './draft';
import { type Editing, endDrag, redo, startEditing, undo, withLayout } from './editing';
import { newElementOfKind } from './newElement';
import {
  appendElements,
  type Changes,
  copiesOf,
  newFieldElement,
  removeElements,
  updateElement,
  updateStyle,
} from './operations';
import type { SavedTemplate } from './templateDesign';

/** Actions that change the design. Each call is one undo step. */
export type DesignEditor = ReturnType<typeof createDesignEditor>;

export function createDesignEditor(template: SavedTemplate, unsaved?: DesignDraft) {
  const start = startEditing(unsaved?.begun ?? template);
  // Unsaved changes from before a reload. Undo leads back to the saved design.
  const store = createStore<Editing>()(() =>
    unsaved ? { ...withLayout(start, unsaved.layout), ...unsaved, isDirty: true } : start,
  );
  const { getState, setState } = store;
  const edit = (change: (layout: PrintLayout) => PrintLayout) =>
    setState((editing) => withLayout(editing, change(editing.layout)));
  const select = (selection: readonly string[]) => setState({ selection });
  const selected = (): ReadonlySet<string> => new Set(getState().selection);

  function add(elements: readonly PrintElement[]) {
    if (elements.length === 0) return;
    edit((layout) => appendElements(layout, elements));
    select(elements.map(({ id }) => id));
    scrollToElement(elements[0]?.id);
  }

  return {
    store,
    edit,
    select,
    selected,
    /** Selects an element without a click on the page, and scrolls to it. */
    show(id: string) {
      select([id]);
      scrollToElement(id);
    },
    addKind: (kind: ElementKind) => add([newElementOfKind(kind, getState().layout)]),
    /** Sets the content of the selected QR code or barcode, else adds a new field. */
    insertBinding(key: string) {
      const { layout, selection } = getState();
      const primary = layout.elements.find(({ id }) => id === selection.at(-1));
      if (primary?.kind === 'qr' || primary?.kind === 'barcode') {
        edit((now) => updateElement(now, primary.id, { binding: key }));
      } else add([newFieldElement(layout, key)]);
    },
    updateElement: (id: string, changes: Changes<PrintElement>) =>
      edit((layout) => updateElement(layout, id, changes)),
    updateStyle: (id: string, changes: Changes<NonNullable<PrintElement['style']>>) =>
      edit((layout) => updateStyle(layout, id, changes)),
    duplicate: () => add(copiesOf(getState().layout, selected())),
    remove: () => edit((layout) => removeElements(layout, selected())),
    putDown: () => setState(endDrag),
    undo: () => setState(undo),
    redo: () => setState(redo),
  };
}

/** Waits for the element to be rendered. */
function scrollToElement(id = '') {
  requestAnimationFrame(() => {
    const element = document.querySelector(`[data-element="${CSS.escape(id)}"]`);
    element?.scrollIntoView({ block: 'nearest', inline: 'nearest' });
  });
}

export const DesignContext = createContext<DesignEditor | null>(null);

export function useDesignEditor(): DesignEditor {
  const editor = useContext(DesignContext);
  if (!editor) throw new Error('There is no design around this component');
  return editor;
}

/** Only re-renders when the selected part changes. */
export const useDesign = <Part>(choose: (editing: Editing) => Part): Part =>
  useStore(useDesignEditor().store, choose);

export const primaryElement = ({ layout, selection }: Editing): PrintElement | undefined =>
  layout.elements.find(({ id }) => id === selection.at(-1));
