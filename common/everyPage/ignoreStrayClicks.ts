/**
 * The first click of a double click often takes its row or dialog away, and the second would hit whatever has moved
 * under the mouse. A link leads there once. The same button pressed quickly twice, such as a "+", still counts twice.
 */
export function ignoreStrayClicks(): void {
  let pressed: Element | null = null;
  document.addEventListener(
    'click',
    (event) => {
      const near = (event.target as Element).closest(
        'button, a, input, label, [role="menuitem"], [role="option"]',
      );
      // A click on a label reaches its field as a click of its own.
      const control = near instanceof HTMLLabelElement ? near.control : near;
      if (event.detail > 1 && (control !== pressed || control instanceof HTMLAnchorElement)) {
        event.preventDefault();
        event.stopImmediatePropagation();
      } else pressed = control;
    },
    true,
  );
}
