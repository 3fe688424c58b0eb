/** An element of the page's own markup. */
export const byId = <Kind extends HTMLElement = HTMLElement>(id: string) =>
  document.getElementById(id) as Kind;

export const field = (id: string) => byId<HTMLInputElement>(id);

export const onClick = (id: string, listener: () => void) => byId(id).addEventListener('click', listener);

declare global {
  interface Window {
    /** True if a portal is about to open: the rescue script then keeps the login card hidden for longer. */
    __brvBootGo?: boolean;
    /** Called by the phone app when its back key is pressed; true means that the page has handled it. */
    __brvBack?: () => boolean;
  }
}
