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
    const { store, edit, remove, undo, redo } = editor;
    function pressed(event: KeyboardEvent) {
      const { selection, held } = store.getState();
      const target = event.target instanceof Element ? event.target : document.body;
      if (event.defaultPrevented || target.closest(`${TYPED}, ${ELSEWHERE}`)) return;
      if (held) {
        // A drag that was a mistake.
        if (event.key === 'Escape') store.setState({ held: null });
        return;
      }
      const arrow = ARROWS[event.key];
      const key = event.key.toLowerCase();
      if (event.ctrlKey || event.metaKey) {
        if (key === 'z' && !event.shiftKey) undo();
        else if (key === 'z' || key === 'y') redo();
        else return;
      } else if (selection.length === 0) return;
      else if (event.key === 'Delete' || event.key === 'Backspace') {
        // Somebody looks for an entry by its first letters.
        if (target.closest('select')) return;
        remove();
      } else if (event.key === 'Escape') editor.select([]);
      else if (arrow && !event.altKey && !target.closest(USES_ARROWS)) {
        edit((layout) => nudgeElements(layout, new Set(selection), arrow, event.shiftKey));
      } else return;
      event.preventDefault();
    }
    addEventListener('keydown', pressed);
    return () => removeEventListener('keydown', pressed);
  }, [editor]);
}
