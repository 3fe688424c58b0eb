import { type RefObject, useEffect, useRef } from 'react';
import type { CloseTask } from '../../../api/books/periods';
import { isFinished } from './closeRules';

/**
 * Finishing a task removes the focused button. This moves the focus to the next open task or, after the last one, to
 * the button that closes the books. Returns a function that stores which task was clicked.
 */
export function useNextTask(
  card: RefObject<HTMLElement | null>,
  tasks: readonly CloseTask[],
  isBusy: boolean,
): (taskId: number) => void {
  const pressed = useRef<number>(undefined);
  useEffect(() => {
    const task = tasks.find(({ id }) => id === pressed.current);
    if (isBusy || !task || !isFinished(task) || document.activeElement !== document.body) return;
    pressed.current = undefined;
    card.current?.querySelector<HTMLElement>('[data-open] button, [data-close-books]')?.focus();
  }, [card, tasks, isBusy]);
  return (taskId) => {
    pressed.current = taskId;
  };
}
