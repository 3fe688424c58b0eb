import { type RefObject, useEffect, useRef } from 'react';

/** The frame at which a text is cut off. */
function frameOf(text: HTMLElement): HTMLElement | null {
  let frame = text.parentElement;
  while (frame && getComputedStyle(frame).overflowY !== 'hidden') frame = frame.parentElement;
  return frame;
}

function isCut(text: HTMLElement, frame: HTMLElement): boolean {
  const edge = frame.getBoundingClientRect();
  return [...text.getClientRects()].some(
    ({ top, right, bottom }) => top < edge.top - 1 || right > edge.right + 1 || bottom > edge.bottom + 1,
  );
}

/**
 * Gives texts that have to be whole on paper the largest letters with which they are, down to the size in pixels that
 * `data-whole` names. How much room letters take is only known once their fonts are there.
 */
export function fitTexts(pages: HTMLElement): void {
  for (const text of pages.querySelectorAll<HTMLElement>('[data-whole]')) {
    const frame = frameOf(text);
    if (!frame) continue;
    text.style.fontSize = '';
    let size = Number.parseFloat(getComputedStyle(text).fontSize);
    while (size > Number(text.dataset.whole) && isCut(text, frame)) {
      size *= 0.95;
      text.style.fontSize = `${size}px`;
    }
  }
}

/** For what shows on the screen: fitted each time that something else is drawn, and when its fonts have come. */
export function useFittedTexts(drawn: unknown): RefObject<HTMLDivElement | null> {
  const pages = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const fitAll = () => drawn && pages.current && fitTexts(pages.current);
    fitAll();
    document.fonts.addEventListener('loadingdone', fitAll);
    return () => document.fonts.removeEventListener('loadingdone', fitAll);
  }, [drawn]);
  return pages;
}
