import { type QueryClient, queryOptions } from '@tanstack/react-query';
import { chartQueries } from '../books/chart';
import { getPartyWallet, type Party, type PartyWallet } from '../parties';

export interface OpenBalance {
  id: number;
  name: string;
  owner_personal: string;
}

interface Answer {
  found: OpenBalance[];
  failure: unknown;
}

/** So many wallets are asked for at once: the page's other calls need room on the line as well. */
const AT_ONCE = 4;
/** After so many failures the line is to blame, not a wallet. */
const PATIENCE = 10;

type Asked = Pick<Party, 'id' | 'name' | 'roles'>;

interface Search {
  signal: AbortSignal;
  /** What all open balances come to, in the books' ten-thousandths; undefined when they don't say. */
  total: number | undefined;
  onFound(found: OpenBalance[]): void;
}

/**
 * Looks through the wallets for what was paid for somebody's own use, and tells what it has found on the way. The owners
 * come first: mostly it is all theirs, and nobody else has to be asked. A wallet that cannot be read is passed over; the
 * last reason is told at the end.
 */
export async function findOpenBalances(
  parties: readonly Asked[],
  readWallet: (id: number) => Promise<Pick<PartyWallet, 'owner_personal'>>,
  { signal, total, onFound }: Search,
): Promise<Answer> {
  const open = new Map<number, OpenBalance>();
  const failures: unknown[] = [];
  const inOrder = () => parties.flatMap(({ id }) => open.get(id) ?? []);

  async function walk(waiting: Asked[]) {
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
  const ask = (some: Asked[]) => Promise.all(Array.from({ length: AT_ONCE }, () => walk(some)));

  await ask(parties.filter(isOwner));
  const found = unitsOf([...open.values()].map(({ owner_personal }) => owner_personal));
  const isAll = failures.length === 0 && found === total;
  if (!isAll) await ask(parties.filter((party) => !isOwner(party)));
  return { found: inOrder(), failure: failures.at(-1) ?? null };
}

const unitsOf = (amounts: readonly string[]) =>
  amounts.reduce((sum, amount) => sum + Math.round(Number(amount) * 10_000), 0);
const isOwner = ({ roles }: Asked) => roles.includes('owner');

/** What the company's accounts for it hold. Books without such an account say nothing. */
async function totalOfBooks(client: QueryClient): Promise<number | undefined> {
  const accounts = await client.fetchQuery({ ...chartQueries.accounts(), staleTime: 0 });
  const own = accounts.filter(({ kind }) => kind === 'owner_personal');
  return own.length > 0 ? unitsOf(own.map(({ cached_balance }) => cached_balance)) : undefined;
}

/** The service knows each wallet by itself alone; what has been found so far shows at once. */
export function openBalancesQuery(parties: readonly Party[] | undefined) {
  const queryKey = ['owner-balances', parties?.map(({ id }) => id).join()];
  return queryOptions({
    queryKey,
    enabled: parties !== undefined,
    queryFn: async ({ client, signal }): Promise<Answer> => {
      const isFirst = client.getQueryData(queryKey) === undefined;
      return findOpenBalances(parties ?? [], getPartyWallet, {
        signal,
        // Without it, everybody is asked.
        total: await totalOfBooks(client).catch(() => undefined),
        onFound(found) {
          if (isFirst) client.setQueryData<Answer>(queryKey, { found, failure: null });
        },
      });
    },
    retry: false,
  });
}
