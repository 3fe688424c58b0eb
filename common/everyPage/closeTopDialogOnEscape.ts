/** With several open dialogs, Escape only closes the top one, by its close button. Mantine would close all of them. */
export function closeTopDialogOnEscape(): void {
  window.addEventListener(
    'keydown',
    (event) => {
      const { key, isComposing, target } = event;
      if (key !== 'Escape' || isComposing || !(target instanceof Element)) return;
      if (document.querySelectorAll('[aria-modal="true"]').length < 2) return;
      // An open list closes first.
      if (target.getAttribute('data-mantine-stop-propagation') === 'true') return;
      const layer = target.closest('[data-mantine-escape-popover], [aria-modal="true"]');
      if (!layer?.matches('[aria-modal]')) return;
      event.stopImmediatePropagation();
      layer.querySelector<HTMLElement>('.mantine-Modal-close, .mantine-Drawer-close')?.click();
    },
    true,
  );
}
