import { TOKEN_KEYS } from '../common/session/sharedKeys';
import type { Portal } from './session';

interface Situation {
  /** Path of this page, which the phone app also serves instead of missing files. */
  path: string;
  /** True if opened to choose another portal. */
  switching: boolean;
  remembered: string | null;
  /** The last portal opened since the app started. */
  seen: string | null;
  hasToken(portal: Portal): boolean;
  hasConsumerRefresh: boolean;
}

interface Decision {
  portal: Portal | null;
  next:
    | 'enter'
    /** The portal's page is missing: opening it again would load this page in an endless loop. */
    | 'chooseAgain'
    | 'renewConsumer'
    /** There may still be a login in the account service's cookie. */
    | 'askAccount'
    | 'stay';
}

const isPortal = (name: string | null): name is Portal => name !== null && Object.hasOwn(TOKEN_KEYS, name);

export function decideBoot(situation: Situation): Decision {
  const { path, hasToken } = situation;
  if (situation.switching) return { portal: null, next: 'stay' };

  const portal = choosePortal(situation);
  if (!portal) return { portal, next: 'stay' };
  if (path === `/${portal}/index.html`) return { portal, next: 'chooseAgain' };
  if (hasToken(portal)) return { portal, next: 'enter' };
  if (portal === 'customer') return { portal, next: situation.hasConsumerRefresh ? 'renewConsumer' : 'stay' };
  return { portal, next: portal === 'account' ? 'stay' : 'askAccount' };
}

/** The portal in the path takes precedence over the remembered one. */
function choosePortal({ path, remembered, seen, hasToken }: Situation): Portal | null {
  const fromPath = /^\/(customer|merchant|erp)(\/|$)/.exec(path)?.[1] ?? null;
  if (isPortal(fromPath)) return fromPath;
  if (isPortal(seen) && hasToken(seen)) return seen;
  return isPortal(remembered) ? remembered : null;
}
