import { type RefObject, useEffect, useRef } from 'react';

/** The ancestor element that cuts off a text. */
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
 * Reduces the font size of texts with `data-whole` until they fit. The attribute is the minimum size in pixels. Fonts
 * have to be loaded before, as they determine the size of the text.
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

/** For previews: fits the texts whenever the rendered content changes, and when fonts have loaded. */
export function useFittedTexts(content: unknown): RefObject<HTMLDivElement | null> {
  const pages = useRef<HTMLDivElement>(null);
  useEffect(() => {
    const fitAll = () => content && pages.current && fitTexts(pages.current);
    fitAll();
    document.fonts.addEventListener('loadingdone', fitAll);
    return () => document.fonts.removeEventListener('loadingdone', fitAll);
  }, [content]);
  return pages;
}
