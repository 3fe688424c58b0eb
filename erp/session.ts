import { accountOrigin } from '../common/accountOrigin';
import { createPublicClient } from '../common/serviceClient';
import { REFRESH_KEYS, TOKEN_KEYS } from '../common/sharedKeys';
import { localStore } from '../common/storage';

/** The ERP keeps its login in this browser alone, without a copy in the phone's durable store. */
export const storedToken = () => localStore.get(TOKEN_KEYS.erp);

export interface ErpTokens {
  access: string;
  refresh?: string;
}

export function storeTokens({ access, refresh }: ErpTokens): void {
  localStore.set(TOKEN_KEYS.erp, access);
  if (refresh) localStore.set(REFRESH_KEYS.erp, refresh);
}

export function clearTokens(): void {
  localStore.remove(TOKEN_KEYS.erp);
  localStore.remove(REFRESH_KEYS.erp);
}

const publicSend = createPublicClient({
  base: `${accountOrigin()}/erp/api`,
  async failure(response, fallback) {
    const body = (await response.json().catch(() => null)) as { detail?: string } | null;
    return new Error(body?.detail || fallback);
  },
});

export async function consumeSsoCode(code: string): Promise<ErpTokens> {
  const response = await publicSend('/gateway/sso/consume', {
    method: 'POST',
    body: JSON.stringify({ code }),
  });
  return response.json() as Promise<ErpTokens>;
}
