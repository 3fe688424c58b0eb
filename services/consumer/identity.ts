import { phoneKey } from '../crm/phones';
import type { Consumer } from '../people';

/** Phone numbers whose orders a consumer can see. */
export const phonesOf = ({ phone, phones }: Consumer): string[] =>
  [phone, ...phones.map((further) => further.phone)].map(phoneKey);

/** Platform-wide id, because the ids of different companies overlap. */
export const platformId = (tenantId: number, id: number): number => id * 100 + tenantId;
export const companyAndId = (id: number) => ({ tenantId: id % 100, id: Math.floor(id / 100) });
