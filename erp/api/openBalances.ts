import { queryOptions } from '@tanstack/react-query';
import { getPartyWallet, type Party, type PartyWallet } from './parties';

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

/**
 * Looks through everybody's wallet for what was paid for their own use, owners first, and tells what it has found on the
 * way. A wallet that cannot be read is passed over; the last reason is told at the end.
 */
export async function findOpenBalances(
  parties: readonly Asked[],
  readWallet: (id: number) => Promise<Pick<PartyWallet, 'owner_personal'>>,
  { signal, onFound }: { signal: AbortSignal; onFound(found: OpenBalance[]): void },
): Promise<Answer> {
  const waiting = parties.toSorted((one, other) => Number(isOwner(other)) - Number(isOwner(one)));
  const open = new Map<number, OpenBalance>();
  const failures: unknown[] = [];
  const inOrder = () => parties.flatMap(({ id }) => open.get(id) ?? []);

  async function walk() {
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
  await Promise.all(Array.from({ length: AT_ONCE }, walk));
  return { found: inOrder(), failure: failures.at(-1) ?? null };
}

const isOwner = ({ roles }: Asked) => roles.includes('owner');

/**
 * The service knows each wallet by itself alone, so the first look takes a while where there are thousands, and shows
 * what it has found so far.
 */
export function openBalancesQuery(parties: readonly Party[] | undefined) {
  const queryKey = ['owner-balances', parties?.map(({ id }) => id).join()];
  return queryOptions({
    queryKey,
    enabled: parties !== undefined,
    queryFn: ({ client, signal }): Promise<Answer> => {
      const isFirst = client.getQueryData(queryKey) === undefined;
      return findOpenBalances(parties ?? [], getPartyWallet, {
        signal,
        onFound(found) {
          if (isFirst) client.setQueryData<Answer>(queryKey, { found, failure: null });
        },
      });
    },
    retry: false,
  });
}
