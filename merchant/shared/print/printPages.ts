import { withTimeout } from '../../../common/calls/withTimeout';
import { isNativePlatform } from '../../../common/device/bridge';
import { fitTexts } from './fitTexts';
import classes from './print.module.css';

/** Web views of phone apps have no print dialog: they need the service's PDF. */
export const canPrintPages = () => !isNativePlatform() && typeof window.print === 'function';

/** Pictures that take longer are left out. */
const MAX_WAIT_MS = 15_000;

let cleanUp = () => {};

/**
 * Prints a single element with the browser's print dialog, after its pictures and fonts have loaded. `title` is the
 * suggested file name when it is saved as a PDF.
 */
export async function printPages(root: HTMLElement, title: string): Promise<void> {
  while (root.getAttribute('aria-busy') === 'true' && root.isConnected) await nextFrame();
  // The user has left the page in the meantime.
  if (!root.isConnected) return;
  cleanUp();

  const host = document.createElement('div');
  host.className = classes.host ?? '';
  host.append(root.cloneNode(true));
  document.documentElement.append(host);
  const paper = firstPaper(root);
  // Prepended, as in Chrome the last `@page` rule wins, even over named ones.
  document.head.prepend(paper);
  const pageTitle = document.title;
  const events = ['pointerdown', 'keydown'] as const;
  cleanUp = () => {
    for (const event of events) removeEventListener(event, cleanUp, true);
    host.remove();
    paper.remove();
    document.title = pageTitle;
    cleanUp = () => {};
  };

  await withTimeout(waitForPictures(host), MAX_WAIT_MS, 'pictures are missing').catch(() => {});
  // Print was clicked again in the meantime.
  if (!host.isConnected) return;
  fitTexts(host);
  document.title = title;
  window.print();
  // Phones still read the page while their print dialog is open, so the cleanup waits for the next input on the page.
  for (const event of events) addEventListener(event, cleanUp, true);
}

/**
 * Firefox ignores the `page` name of the first page: its paper size, and the dialog's, come from this unnamed rule.
 */
function firstPaper(root: HTMLElement): HTMLStyleElement {
  const size = root.querySelector<HTMLElement>(`.${classes.sheet}`)?.style.getPropertyValue('--paper');
  const rule = document.createElement('style');
  rule.textContent = `@page { size: ${size}; margin: 0; }`;
  return rule;
}

const nextFrame = () => new Promise((resolve) => setTimeout(resolve, 16));

async function waitForPictures(host: HTMLElement): Promise<void> {
  await Promise.allSettled([...host.querySelectorAll('img')].map((picture) => picture.decode()));
  // Forces a layout, which starts loading the fonts.
  host.getBoundingClientRect();
  await document.fonts.ready;
}
