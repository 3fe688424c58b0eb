import { useHotkeys } from '@mantine/hooks';

/**
 * One key of the keyboard, by its place, so that a Bengali layout has it too. It does nothing while somebody types,
 * beside an open dialog or menu, or when it is held down.
 */
export function useTalkKey(key: 'J' | 'K' | 'R' | 'E', action: (() => void) | undefined): void {
  useHotkeys([
    [
      key,
      (event) => {
        const isBusy =
          event.target instanceof Element && event.target.closest('[role="dialog"], [role="menu"]');
        if (event.repeat || isBusy || !action) return;
        event.preventDefault();
        action();
      },
      { usePhysicalKeys: true, preventDefault: false },
    ],
  ]);
}
