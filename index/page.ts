/** An element of the page's own markup. */
export const byId = <Kind extends HTMLElement = HTMLElement>(id: string) =>
  document.getElementById(id) as Kind;

export const field = (id: string) => byId<HTMLInputElement>(id);

export const onClick = (id: string, listener: () => void) => byId(id).addEventListener('click', listener);

declare global {
  interface Window {
    /** Set once a portal is about to open: the rescue then leaves the login card hidden for longer. */
    __brvBootGo?: boolean;
    /** The phone app asks this first when its back key is pressed; true means the page went back itself. */
    __brvBack?: () => boolean;
  }
}
