/*
 * Lists the modules an account can see, links them and hands a signed-in person over to a product.
 * A listing combines the module table with functionGate and the account's links, and the confirm
 * route accepts just what that listing suggests. For the handover, sendTo stores a random code
 * with the account and the product's name and returns an address holding it. The sample page then
 * trades the code for that entry and deletes it, so a code works once.
 */
import { z } from 'zod';
import { notFound, Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { type Account, accounts, type LinkedProduct } from '../../people';
import { account } from '../../services';
import { functionGate } from './functions';
import { requireVerified } from './signIn';

/** Products outside of this platform: modules for single trades, and Tessel. */

interface Module {
  code: string;
  display_name: string;
  description: string;
  long_description: string;
  /**
   * One feature on each line, separated by line breaks; empty if there are none.
   */
  features: string;
  icon_key: string;
  accent_color: string;
  category: 'business' | 'organization' | 'personal';
  /**
   * Counts separately within each category: business and organization both start at 0. The listing
   * doesn't sort by it here.
   */
  sort_order: number;
  /**
   * Just live modules are reported as available; demo and coming ones are still listed.
   */
  listing_state: 'live' | 'demo' | 'coming';
  badge: 'paid' | 'free';
  /** Disabled modules aren't listed. */
  enabled: boolean;
  /** E-mail addresses that have a login there. */
  members: string[];
}

/**
 * Fills in the defaults for a live, paid business module. The given values are spread last, so
 * they win over the defaults; an entry names just what differs.
 */
const module = (
  code: string,
  [display_name, description, icon_key, accent_color]: [string, string, string, string],
  given: Partial<Module>,
): Module => ({
  code,
  display_name,
  description,
  long_description: '',
  features: '',
  icon_key,
  accent_color,
  category: 'business',
  sort_order: 0,
  listing_state: 'live',
  badge: 'paid',
  enabled: true,
  members: [],
  ...given,
});

/**
 * The codes serve as keys elsewhere: in the account's links, in the paths and, with module. in
 * front, in the release statuses. Changing one here breaks the links that were stored with it.
 */
export const modules = table(() => [
  module(
    'garments',
    ['Garments', 'Cutting, sewing and finishing lines with daily production.', 'garments', 'indigo'],
    {
      long_description: 'From the fabric store to the packed carton, with every line’s output by the hour.',
      features: 'Style and size sheets\nLine targets and output\nSub-contract work',
      members: ['karim@padma.example', 'match@padma.example'],
    },
  ),
  module(
    'restaurant',
    ['Restaurant', 'Tables, kitchen orders and the till in one place.', 'restaurant', 'orange'],
    {
      sort_order: 1,
      listing_state: 'demo',
    },
  ),
  module('pharmacy', ['Pharmacy', 'Batches, expiry dates and counter sales.', 'pharmacy', 'cyan'], {
    sort_order: 2,
    listing_state: 'coming',
  }),
  module('school', ['School', 'Admission, attendance, fees and results.', 'school', 'yellow'], {
    category: 'organization',
    members: ['founder@brimvale.example'],
  }),
  module(
    'somiti',
    ['Somiti', 'Savings, loans and weekly collection of a cooperative.', 'heart-handshake', 'teal'],
    {
      category: 'organization',
      sort_order: 1,
      badge: 'free',
    },
  ),
  module('clinic', ['Clinic', 'Appointments, prescriptions and bills.', 'hospital', 'red'], {
    sort_order: 3,
    enabled: false,
  }),
]);

/**
 * The typeof test guards the in operator, which throws on the plain product names in the same
 * array.
 */
const hasModule = (person: Account, code: string) =>
  person.links.some((link) => typeof link === 'object' && 'module' in link && link.module === code);

/** The modules that an account can see: those that are enabled and released to it. */
export function moduleListings(store: Store, person: Account) {
  // Taking members and enabled out of the spread keeps them out of the answer, so the members'
  // e-mail addresses aren't sent to the browser.
  return store.get(modules).flatMap(({ members, enabled, ...listing }) => {
    // The garments module, for example, is looked up as module.garments. Without a stored status
    // it counts as on.
    const { status, allowed } = functionGate(store, person, `module.${listing.code}`);
    // Returning an empty array makes flatMap drop the module.
    if (!allowed || !enabled) return [];
    const linked = hasModule(person, listing.code);
    // Goes by the exact e-mail address, and is false once the module is linked, so the suggestion
    // disappears after confirming.
    const found = !linked && members.includes(person.email);
    return {
      ...listing,
      image_url: null,
      fc_status: status,
      available: listing.listing_state === 'live',
      linked,
      suggestion: found ? { email: person.email } : null,
    };
  });
}

/** Unused one-time codes, with the account and the product's name. */
const handoffCodes = table(() => new Map<string, { accountId: number; product: string }>());

/**
 * Checks that the account is verified and the product linked before a code is made, so a refused
 * request leaves no entry behind.
 */
function sendTo(store: Store, request: Request, person: Account, link: LinkedProduct, product: string) {
  requireVerified(person);
  // A link is either an object with a module code or a plain name. Objects are compared by their
  // code, since includes would look for the very same object and miss an equal one.
  const linked =
    typeof link === 'object' && 'module' in link
      ? hasModule(person, link.module)
      : person.links.includes(link);
  if (!linked) throw new Refusal(403, 'This product is not linked to your account.');
  const code = crypto.randomUUID();
  // The address carries just the code; account id and product name stay in the store and can't be
  // changed through the link.
  store.get(handoffCodes).set(code, { accountId: person.id, product });
  // Takes the origin from the request, so the redirect stays on the host the person is using.
  return { redirect_url: `${new URL(request.url).origin}/api/sample-product?code=${code}` };
}

/**
 * One pass over the text, so the ampersand of a replacement isn't replaced again. It suits text
 * between tags, as in the page below; an attribute's value would need quotes replaced as well.
 */
const text = (value: string) => value.replace(/[&<]/g, (sign) => (sign === '&' ? '&amp;' : '&lt;'));

export default [
  account.post('/switch/tessel', {}, ({ store, request, account: person }) =>
    sendTo(store, request, person, 'tessel', 'Tessel'),
  ),

  account.post('/switch/module/:code', {}, ({ store, request, params, account: person }) => {
    const found = store.get(modules).find(({ code }) => code === params.code);
    if (!found) throw notFound('Module');
    return sendTo(store, request, person, { module: found.code }, found.display_name);
  }),

  account.post('/link/module/:code/confirm', {}, ({ store, params, account: person }) => {
    // Going through the listing means that modules which are disabled, not released, already
    // linked or without a matching member all end in the same refusal, and no module is linked
    // twice.
    const found = moduleListings(store, person).find(({ code }) => code === params.code);
    if (!found?.suggestion) throw new Refusal(404, 'No account was found for your email.');
    person.links.push({ module: found.code });
    return {};
  }),

  /** Stands in for the product itself, which is a separate application. */
  account.open.get('/sample-product', { query: { code: z.string() } }, ({ store, query }) => {
    const arrival = store.get(handoffCodes).get(query.code);
    if (!arrival) throw new Refusal(400, 'This sign-in link has expired or was already used.');
    // Deleted before the page is built, so opening the same address again is refused.
    store.get(handoffCodes).delete(query.code);
    // The account is read on arrival, not when the code was made, so the page shows the current
    // name, or none if the account is gone.
    const person = store.get(accounts).find(({ id }) => id === arrival.accountId);
    const page = `<!doctype html><meta name="viewport" content="width=device-width"><title>${text(arrival.product)}</title>
      <h1>${text(arrival.product)}</h1><p>Signed in as ${text(person?.full_name ?? '')}.</p>`;
    // The type has to be set, because a Response made from a string is otherwise sent as plain
    // text.
    return new Response(page, { headers: { 'Content-Type': 'text/html; charset=utf-8' } });
  }),
];
