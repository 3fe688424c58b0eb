import { useEffect } from 'react';
import { nudgeElements } from './operations';
import type { DesignEditor } from './useDesign';

const ARROWS: Record<string, readonly [number, number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

const TEXT_FIELDS = 'textarea, [contenteditable=true], input:not([type=checkbox], [type=radio])';
/** Has its own keyboard handling, or is above the page. */
const OTHER_KEY_TARGETS = '[role=dialog], [role=menu], [role=listbox]';
const USES_ARROWS = 'select, input[type=radio]';

/** Keyboard shortcuts for the page, which work wherever the focus is, except in text fields. */
export function useDesignerKeys(editor: DesignEditor): void {
  useEffect(() => {
    const { store, edit, select, remove, undo, redo } = editor;

    /** The action of a key, or undefined if the key isn't for the page. */
    function stepOf(event: KeyboardEvent, target: Element): (() => void) | undefined {
      const key = event.key.toLowerCase();
      if (event.ctrlKey || event.metaKey) {
        if (key === 'z') return event.shiftKey ? redo : undo;
        return key === 'y' ? redo : undefined;
      }
      const { selection } = store.getState();
      if (selection.length === 0) return undefined;
      if (key === 'escape') return () => select([]);
      // Not in a select, where users type to search for an option.
      if (key === 'delete' || key === 'backspace') return target.closest('select') ? undefined : remove;
      const arrow = ARROWS[event.key];
      if (!arrow || event.altKey || target.closest(USES_ARROWS)) return undefined;
      return () => edit((layout) => nudgeElements(layout, new Set(selection), arrow, event.shiftKey));
    }

    function pressed(event: KeyboardEvent) {
      const target = event.target instanceof Element ? event.target : document.body;
      if (event.defaultPrevented || target.closest(`${TEXT_FIELDS}, ${OTHER_KEY_TARGETS}`)) return;
      if (store.getState().dragged) {
        // Cancels the drag.
        if (event.key === 'Escape') store.setState({ dragged: null });
        return;
      }
      const step = stepOf(event, target);
      if (!step) return;
      step();
      event.preventDefault();
    }
    addEventListener('keydown', pressed);
    return () => removeEventListener('keydown', pressed);
  }, [editor]);
}
