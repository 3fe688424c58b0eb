/**
 * Whoever corrects a file and chooses it once more has chosen it anew. Browsers would see the same file and tell nobody, or
 * keep the one that was there before.
 */
export function chooseFilesAnew(): void {
  document.addEventListener(
    'click',
    ({ target }) => {
      if (target instanceof HTMLInputElement && target.type === 'file') target.value = '';
    },
    true,
  );
}
