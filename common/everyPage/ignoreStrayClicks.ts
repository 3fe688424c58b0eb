/**
 * Drops the second click of a double click if it hits another control: the first one may have removed its row or
 * dialog. On a link it is always dropped. The same button pressed quickly twice, such as a "+", still counts twice.
 */
export function ignoreStrayClicks(): void {
  let pressed: Element | null = null;
  document.addEventListener(
    'click',
    (event) => {
      const near = (event.target as Element).closest(
        'button, a, input, label, [role="menuitem"], [role="option"]',
      );
      // Browsers repeat a click on a label as a click on its field.
      const control = near instanceof HTMLLabelElement ? near.control : near;
      if (event.detail > 1 && (control !== pressed || control instanceof HTMLAnchorElement)) {
        event.preventDefault();
        event.stopImmediatePropagation();
      } else pressed = control;
    },
    true,
  );
}
