/** Neither hidden nor fading: `ignoreStrayClicks.css` makes the content of a closing dialog unclickable. */
const isOpen = (dialog: HTMLElement) =>
  dialog.getClientRects().length > 0 &&
  getComputedStyle(dialog.firstElementChild ?? dialog).pointerEvents !== 'none';

/** With several open dialogs, Escape only closes the top one, by its close button. Mantine would close all of them. */
export function closeTopDialogOnEscape(): void {
  window.addEventListener(
    'keydown',
    (event) => {
      const { key, isComposing, target } = event;
      if (key !== 'Escape' || isComposing || !(target instanceof Element)) return;
      const dialogs = [...document.querySelectorAll<HTMLElement>('[aria-modal="true"]')].filter(isOpen);
      if (dialogs.length < 2) return;
      // An open list closes first.
      if (target.getAttribute('data-mantine-stop-propagation') === 'true') return;
      const layer = target.closest('[data-mantine-escape-popover], [aria-modal="true"]');
      if (layer && !layer.matches('[aria-modal]')) return;
      event.stopImmediatePropagation();
      // Not the dialog with the focus: one that has just opened gets it a moment later.
      dialogs.at(-1)?.querySelector<HTMLElement>('.mantine-Modal-close, .mantine-Drawer-close')?.click();
    },
    true,
  );
}
