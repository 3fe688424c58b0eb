import { type ChangeEvent, type ComponentProps, type KeyboardEvent, type RefObject, useRef } from 'react';
import { useLocalize } from '../words';
import type { RowId } from './list';
import { RowCheckbox } from './RowCheckbox';
import { headerCheckboxState } from './rowSelection';
import type { Selection } from './useSelection';

/**
 * Selects rows by mouse and keyboard. Arrows move from checkbox to checkbox, Shift selects a range, Enter goes to the
 * first button for the selection and Escape back. One handler on the table serves all checkboxes, so that rows needn't
 * render again.
 */
export function useRowCheckboxes(
  area: RefObject<HTMLElement | null>,
  rows: readonly { id: RowId }[],
  selection: Selection,
) {
  const localize = useLocalize();
  /** Start of a range: the row whose checkbox was used last. */
  const last = useRef(0);
  const ids = rows.map((row) => row.id);
  const state = headerCheckboxState(selection.ids, ids);

  const boxes = () => [
    ...(area.current?.querySelectorAll<HTMLInputElement>('tbody input[type=checkbox]') ?? []),
  ];
  const placeOf = (target: EventTarget) =>
    target instanceof HTMLInputElement && target.type === 'checkbox'
      ? Number(target.closest('tr')?.dataset.place ?? Number.NaN)
      : Number.NaN;
  const between = (from: number, to: number) => ids.slice(Math.min(from, to), Math.max(from, to) + 1);

  function onChange(event: ChangeEvent<HTMLTableElement>) {
    const target: EventTarget = event.target;
    const place = placeOf(target);
    if (Number.isNaN(place)) return;
    const isRange = (event.nativeEvent as MouseEvent).shiftKey;
    const touched = isRange ? between(last.current, place) : between(place, place);
    if ((target as HTMLInputElement).checked) selection.add(touched);
    else selection.remove(touched);
    last.current = place;
  }

  function onKeyDown(event: KeyboardEvent) {
    const place = placeOf(event.target);
    if (Number.isNaN(place)) return;
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (step) {
      event.preventDefault();
      const next = boxes()[place + step];
      if (!next) return;
      next.focus();
      if (event.shiftKey) selection.add(between(place, place + step));
      last.current = place + step;
    } else if (event.key === 'Enter') {
      event.preventDefault();
      area.current?.parentElement
        ?.querySelector<HTMLElement>('[data-bulk] :is(button, input, select, a):not(:disabled)')
        ?.focus();
    }
  }

  function onBarKeyDown(event: KeyboardEvent) {
    // React passes on events from dialogs that the buttons have opened; these close by themselves.
    const isHere =
      event.currentTarget.contains(event.target as Node) && !document.querySelector('[aria-modal="true"]');
    if (event.key === 'Escape' && isHere) boxes()[last.current]?.focus();
  }

  const head = (copy?: ComponentProps<'input'>) => (
    <RowCheckbox
      {...copy}
      aria-label={localize('all')}
      checked={state === 'all'}
      indeterminate={state === 'some'}
      disabled={rows.length === 0}
      onChange={() => (state === 'all' ? selection.remove(ids) : selection.add(ids))}
    />
  );
  return { head, onChange, onKeyDown, onBarKeyDown };
}
