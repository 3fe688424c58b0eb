import { localStore, tabStore } from '../common/device/storage';
import { accountFetch } from '../common/session/accountFetch';
import { START_PAGE_SWITCH } from '../common/session/handoff';
import { renewLogin } from '../common/session/logins';
import { sendPendingLogouts } from '../common/session/pendingLogouts';
import { PORTAL_KEY, REFRESH_KEYS, TOKEN_KEYS } from '../common/session/sharedKeys';
import { decideBoot } from './bootDecision';
import { autoEnter } from './handoff';
import { CUSTOMER_API, post, readAnswer } from './post';
import { restoreLocalStorage, SEEN_PORTAL_KEY } from './session';
import { goTo, settleBoot } from './splash';

interface Flags {
  switching: boolean;
  loggedOut: boolean;
}

const decide = (switching: boolean) =>
  decideBoot({
    path: location.pathname,
    switching,
    remembered: localStore.get(PORTAL_KEY),
    seen: tabStore.get(SEEN_PORTAL_KEY),
    hasToken: (portal) => Boolean(localStore.get(TOKEN_KEYS[portal])),
    hasConsumerRefresh: Boolean(localStore.get(REFRESH_KEYS.customer)),
  });

/** Opens the portal that this device is signed in to, or lets the login card be shown. */
export async function restoreSession({ switching, loggedOut }: Flags): Promise<void> {
  // Decided before the first `await`, so that neither the splash nor the rescue script shows the card.
  if (['enter', 'chooseAgain'].includes(decide(switching).next)) settleBoot('go');
  await restoreLocalStorage(switching ? PORTAL_KEY : null);
  void sendPendingLogouts();

  const { portal, next } = decide(switching);
  if (!portal) return settleBoot('stay');
  localStore.set(PORTAL_KEY, portal);
  switch (next) {
    case 'enter':
      settleBoot('go');
      return goTo(portal);
    case 'chooseAgain':
      settleBoot('go');
      return location.replace(START_PAGE_SWITCH);
    case 'renewConsumer':
      return renewConsumer();
    case 'askAccount': {
      const enters = (await hasBusinessLogin()) && !loggedOut;
      settleBoot(enters ? 'go' : 'stay');
      return enters ? autoEnter() : undefined;
    }
    case 'stay':
      return settleBoot('stay');
  }
}

async function renewConsumer(): Promise<void> {
  const sent = localStore.get(REFRESH_KEYS.customer);
  try {
    const answer = await post<{ access_token?: string; refresh_token?: string }>(
      `${CUSTOMER_API}/token/refresh/`,
      { refresh_token: sent },
    );
    // Ignored if a new login has started meanwhile.
    if (answer?.access_token && localStore.get(REFRESH_KEYS.customer) === sent) {
      settleBoot('go');
      renewLogin('customer', { access: answer.access_token, refresh: answer.refresh_token });
      return goTo('customer');
    }
  } catch {
    // After any failure the login card is shown.
  }
  settleBoot('stay');
}

/** Retries once after a network error, so that a short interruption doesn't require a new sign-in. */
export async function hasBusinessLogin(attempts = 2): Promise<boolean> {
  try {
    const response = await accountFetch('/auth/sessions');
    await readAnswer(response);
    return response.ok;
  } catch {
    return attempts > 1 && hasBusinessLogin(attempts - 1);
  }
}
