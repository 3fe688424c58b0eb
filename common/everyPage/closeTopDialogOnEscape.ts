/** Some dialogs stay in the page while they are closed. */
const isShown = (dialog: Element) => dialog.getClientRects().length > 0;

/** With several open dialogs, Escape only closes the top one, by its close button. Mantine would close all of them. */
export function closeTopDialogOnEscape(): void {
  window.addEventListener(
    'keydown',
    (event) => {
      const { key, isComposing, target } = event;
      if (key !== 'Escape' || isComposing || !(target instanceof Element)) return;
      const dialogs = [...document.querySelectorAll('[aria-modal="true"]')].filter(isShown);
      if (dialogs.length < 2) return;
      // An open list closes first.
      if (target.getAttribute('data-mantine-stop-propagation') === 'true') return;
      // The body has the focus if the clicked button has disappeared.
      const layer =
        target === document.body
          ? dialogs.at(-1)
          : target.closest('[data-mantine-escape-popover], [aria-modal="true"]');
      if (!layer?.matches('[aria-modal]')) return;
      event.stopImmediatePropagation();
      layer.querySelector<HTMLElement>('.mantine-Modal-close, .mantine-Drawer-close')?.click();
    },
    true,
  );
}
