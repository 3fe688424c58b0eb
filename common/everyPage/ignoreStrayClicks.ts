import './ignoreStrayClicks.css';

/**
 * Drops the second click of a double click if it hits another control: the first one may have removed its row or
 * dialog. On a link it is always dropped. The same button pressed quickly twice, such as a "+", still counts twice.
 */
export function ignoreStrayClicks(): void {
  let pressed: Element | null = null;
  function controlAt({ target }: Event): Element | null {
    const near = (target as Element).closest('button, a, input, label, [role="menuitem"], [role="option"]');
    // Browsers repeat a click on a label as a click on its field.
    return near instanceof HTMLLabelElement ? near.control : near;
  }
  // The second press would select a word in a field that the first click has opened, and the next key replace it.
  document.addEventListener(
    'mousedown',
    (event) => {
      if (event.detail > 1 && controlAt(event) !== pressed) event.preventDefault();
    },
    true,
  );
  document.addEventListener(
    'click',
    (event) => {
      const control = controlAt(event);
      if (event.detail > 1 && (control !== pressed || control instanceof HTMLAnchorElement)) {
        event.preventDefault();
        event.stopImmediatePropagation();
      } else pressed = control;
    },
    true,
  );
}
