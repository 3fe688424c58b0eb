import { useEffect } from 'react';
import { nudgeElements } from './operations';
import type { DesignEditor } from './useDesign';

const ARROWS: Record<string, readonly [number, number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
};

const TYPED = 'textarea, [contenteditable=true], input:not([type=checkbox], [type=radio])';
/** Has keys of its own, or lies over the paper. */
const ELSEWHERE = '[role=dialog], [role=menu], [role=listbox]';
const USES_ARROWS = 'select, input[type=radio]';

/** The keys that work on the paper, wherever the focus is, as long as nobody types. */
export function useDesignerKeys(editor: DesignEditor): void {
  useEffect(() => {
    const { store, edit, select, remove, undo, redo } = editor;

    /** What a key does, if it is for the paper. */
    function stepOf(event: KeyboardEvent, target: Element): (() => void) | undefined {
      const key = event.key.toLowerCase();
      if (event.ctrlKey || event.metaKey) {
        if (key === 'z') return event.shiftKey ? redo : undo;
        return key === 'y' ? redo : undefined;
      }
      const { selection } = store.getState();
      if (selection.length === 0) return undefined;
      if (key === 'escape') return () => select([]);
      // In a list somebody looks for an entry by its first letters.
      if (key === 'delete' || key === 'backspace') return target.closest('select') ? undefined : remove;
      const arrow = ARROWS[event.key];
      if (!arrow || event.altKey || target.closest(USES_ARROWS)) return undefined;
      return () => edit((layout) => nudgeElements(layout, new Set(selection), arrow, event.shiftKey));
    }

    function pressed(event: KeyboardEvent) {
      const target = event.target instanceof Element ? event.target : document.body;
      if (event.defaultPrevented || target.closest(`${TYPED}, ${ELSEWHERE}`)) return;
      if (store.getState().held) {
        // A drag that was a mistake.
        if (event.key === 'Escape') store.setState({ held: null });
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
