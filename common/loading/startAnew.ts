import { failureWords } from '../failures/failureText';
import { reloadPage, reloadPageOnce } from './newBuild';

/**
 * Stands in every page ahead of its files. Without its first script a page would stay empty, without its first styles it
 * would show bare: it is loaded anew while nothing can have been typed yet, and when that doesn't help, it says so.
 */
function noticeLostFile({ target, error }: ErrorEvent): void {
  const isLost = target instanceof Element && target.matches('script, link[rel=stylesheet]');
  // Firefox takes a script that was cut off on its way for a whole one.
  const isCut = error instanceof SyntaxError;
  // Safari tells that the page's own styles are lost after the first script has drawn, but shows nothing until then.
  const isOwnStyles = target === document.querySelector('link[rel=stylesheet]');
  const isInUse = !isOwnStyles && document.getElementById('root')?.hasChildNodes();
  if (!(isLost || isCut) || isInUse) return;
  // Where the line is cut, the others get lost as well.
  removeEventListener('error', noticeLostFile, true);
  void reloadPageOnce().then((isLoading) => isLoading || offerReload());
}

// The failure of a file passes here on its way in alone.
addEventListener('error', noticeLostFile, true);

function offerReload(): void {
  const button = document.createElement('button');
  button.textContent = failureWords().reload;
  button.onclick = () => void reloadPage();
  const failure = document.createElement('p');
  failure.setAttribute('role', 'alert');
  failure.style.cssText = 'margin: 0; padding: 24px; background: #fff; color: #000; font: 16px system-ui';
  failure.append(failureWords().notLoaded, ' ', button);
  document.body.prepend(failure);
}
