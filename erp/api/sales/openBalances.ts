import { type QueryClient, queryOptions } from '@tanstack/react-query';
import { chartQueries } from '../books/chart';
import { getPartyWallet, type Party, type PartyWallet } from '../parties';

export interface OpenBalance {
  id: number;
  name: string;
  owner_personal: string;
}

interface SearchResult {
  found: OpenBalance[];
  failure: unknown;
}

/** Number of parallel requests; leaves connections for the page's other requests. */
const AT_ONCE = 4;
/** After more failures than this, the search is aborted: the cause is the connection, not a single wallet. */
const PATIENCE = 10;

type SearchedParty = Pick<Party, 'id' | 'name' | 'roles'>;

interface Search {
  signal: AbortSignal;
  /** Sum of all open balances according to the books, in units of 0.0001; undefined if unknown. */
  total: number | undefined;
  onFound(found: OpenBalance[]): void;
}

/**
 * Searches the wallets for open balances of personal expenses and reports each one that it finds. Owners come first:
 * usually their balances already add up to `total`, and no other wallet has to be loaded. Wallets that fail to load
 * are skipped; the last error is returned at the end.
 */
export async function findOpenBalances(
  parties: readonly SearchedParty[],
  readWallet: (id: number) => Promise<Pick<PartyWallet, 'owner_personal'>>,
  { signal, total, onFound }: Search,
): Promise<SearchResult> {
  const open = new Map<number, OpenBalance>();
  const failures: unknown[] = [];
  const inOrder = () => parties.flatMap(({ id }) => open.get(id) ?? []);

  async function walk(waiting: SearchedParty[]) {
    for (let party = waiting.shift(); party; party = waiting.shift()) {
      signal.throwIfAborted();
      const { id, name } = party;
      try {
        const { owner_personal } = await readWallet(id);
        if (Number(owner_personal) === 0) continue;
        open.set(id, { id, name, owner_personal });
        onFound(inOrder());
      } catch (error) {
        failures.push(error);
        if (failures.length > PATIENCE) throw error;
      }
    }
  }
  const loadWallets = (parties: SearchedParty[]) =>
    Promise.all(Array.from({ length: AT_ONCE }, () => walk(parties)));

  await loadWallets(parties.filter(isOwner));
  const found = unitsOf([...open.values()].map(({ owner_personal }) => owner_personal));
  const isAll = failures.length === 0 && found === total;
  if (!isAll) await loadWallets(parties.filter((party) => !isOwner(party)));
  return { found: inOrder(), failure: failures.at(-1) ?? null };
}

const unitsOf = (amounts: readonly string[]) =>
  amounts.reduce((sum, amount) => sum + Math.round(Number(amount) * 10_000), 0);
const isOwner = ({ roles }: SearchedParty) => roles.includes('owner');

/** The total of the accounts for owners' personal expenses; undefined if there are none. */
async function totalOfBooks(client: QueryClient): Promise<number | undefined> {
  const accounts = await client.fetchQuery({ ...chartQueries.accounts(), staleTime: 0 });
  const ownerAccounts = accounts.filter(({ kind }) => kind === 'owner_personal');
  return ownerAccounts.length > 0
    ? unitsOf(ownerAccounts.map(({ cached_balance }) => cached_balance))
    : undefined;
}

/** The service only returns single wallets, so partial results are shown during the first search. */
export function openBalancesQuery(parties: readonly Party[] | undefined) {
  const queryKey = ['owner-balances', parties?.map(({ id }) => id).join()];
  return queryOptions({
    queryKey,
    enabled: parties !== undefined,
    queryFn: async ({ client, signal }): Promise<SearchResult> => {
      const isFirst = client.getQueryData(queryKey) === undefined;
      return findOpenBalances(parties ?? [], getPartyWallet, {
        signal,
        // Without a total, all wallets are loaded.
        total: await totalOfBooks(client).catch(() => undefined),
        onFound(found) {
          if (isFirst) client.setQueryData<SearchResult>(queryKey, { found, failure: null });
        },
      });
    },
    retry: false,
  });
}
