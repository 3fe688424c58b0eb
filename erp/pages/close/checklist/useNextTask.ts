import { type RefObject, useEffect, useRef } from 'react';
import type { CloseTask } from '../../../api/books/periods';
import { isFinished } from './closeRules';

/**
 * A task that is finished loses the button that was pressed. The keyboard goes on to the next open one, and to the end
 * of them all. Gives a function that notes which task was pressed.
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
