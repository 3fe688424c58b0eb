/** Shows the login card even if the main script never runs. */
function brvRescue(force: boolean): void {
  if (force || !window.__brvBootGo) document.getElementById('card')?.removeAttribute('hidden');
  document.getElementById('intro')?.remove();
}

setTimeout(brvRescue, 5_000, false);
setTimeout(brvRescue, 15_000, true);
