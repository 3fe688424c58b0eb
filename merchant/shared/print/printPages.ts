import { withTimeout } from '../../../common/calls/withTimeout';
import { isNativePlatform } from '../../../common/device/bridge';
import { fitTexts } from './fitTexts';
import classes from './print.module.css';

/** Web views of phone apps have no print dialog; there only the service's PDF helps. */
export const canPrintPages = () => !isNativePlatform() && typeof window.print === 'function';

/** A picture that takes longer is left out. */
const LONGEST_WAIT = 15_000;

let cleanUp = () => {};

/**
 * Prints an element alone, through the browser's own dialog, once its pictures and fonts are there. The title is
 * the file's name for those who save it.
 */
export async function printPages(root: HTMLElement, title: string): Promise<void> {
  while (root.getAttribute('aria-busy') === 'true' && root.isConnected) await nextFrame();
  // The page that wanted to print has been left meanwhile.
  if (!root.isConnected) return;
  cleanUp();

  const host = document.createElement('div');
  host.className = classes.host ?? '';
  host.append(root.cloneNode(true));
  document.documentElement.append(host);
  const paper = firstPaper(root);
  // In Chrome the last rule wins, whether it names the page or not.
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

  await withTimeout(settled(host), LONGEST_WAIT, 'pictures are missing').catch(() => {});
  // Print was pressed again meanwhile.
  if (!host.isConnected) return;
  fitTexts(host);
  document.title = title;
  window.print();
  // Phones go on reading the page while their dialog is open: it is closed when somebody touches the page again.
  for (const event of events) addEventListener(event, cleanUp, true);
}

/** Firefox forgets the name of the first page: that page and the dialog get their paper from the rule without a name. */
function firstPaper(root: HTMLElement): HTMLStyleElement {
  const size = root.querySelector<HTMLElement>(`.${classes.sheet}`)?.style.getPropertyValue('--paper');
  const rule = document.createElement('style');
  rule.textContent = `@page { size: ${size}; margin: 0; }`;
  return rule;
}

const nextFrame = () => new Promise((resolve) => setTimeout(resolve, 16));

async function settled(host: HTMLElement): Promise<void> {
  await Promise.allSettled([...host.querySelectorAll('img')].map((picture) => picture.decode()));
  // Measuring lays the text out, which is what asks for its fonts.
  host.getBoundingClientRect();
  await document.fonts.ready;
}
