/**
 * Lets users choose the same file again after they have corrected it. Otherwise browsers fire no `change` event, or
 * keep the old content.
 */
export function allowSameFileAgain(): void {
  document.addEventListener(
    'click',
    ({ target }) => {
      if (target instanceof HTMLInputElement && target.type === 'file') target.value = '';
    },
    true,
  );
}
