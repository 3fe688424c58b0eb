const SMALLEST_PX = 6;

function isCut(text: HTMLElement, box: HTMLElement): boolean {
  const edge = box.getBoundingClientRect();
  return [...text.getClientRects()].some(
    ({ top, right, bottom }) => top < edge.top - 1 || right > edge.right + 1 || bottom > edge.bottom + 1,
  );
}

/**
 * Gives texts that have to be whole on paper, marked with `data-whole`, smaller letters where their box would cut them.
 * How much room letters take is only known once their fonts are there.
 */
export function fitTexts(pages: HTMLElement): void {
  for (const text of pages.querySelectorAll<HTMLElement>('[data-whole]')) {
    const box = text.parentElement;
    if (!box) continue;
    let size = Number.parseFloat(getComputedStyle(box).fontSize);
    while (size > SMALLEST_PX && isCut(text, box)) {
      size *= 0.95;
      box.style.fontSize = `${size}px`;
    }
  }
}
