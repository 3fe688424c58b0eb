import { failureWords } from '../failures/failureText';
import { reloadPage, reloadPageOnce } from './newBuild';

/**
 * Inlined in every page ahead of its files. If its first script or styles fail to load, the page is reloaded, as
 * nothing can have been typed yet; if that doesn't help, it shows a message.
 */
function noticeLostFile({ target, error }: ErrorEvent): void {
  const isLost = target instanceof Element && target.matches('script, link[rel=stylesheet]');
  // Firefox runs a script that was cut off, which is then a syntax error.
  const isCut = error instanceof SyntaxError;
  // Safari reports lost styles only after the first render, but paints nothing until then.
  const isOwnStyles = target === document.querySelector('link[rel=stylesheet]');
  const isInUse = !isOwnStyles && document.getElementById('root')?.hasChildNodes();
  if (!(isLost || isCut) || isInUse) return;
  // Without a connection the other files fail as well.
  removeEventListener('error', noticeLostFile, true);
  void reloadPageOnce().then((isLoading) => isLoading || offerReload());
}

// Errors of files don't bubble: they are only seen in the capture phase.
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
