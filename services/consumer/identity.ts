import { phoneKey } from '../crm/phones';
import type { Consumer } from '../people';

/** All numbers whose orders a consumer sees. */
export const phonesOf = ({ phone, phones }: Consumer): string[] =>
  [phone, ...phones.map((further) => further.phone)].map(phoneKey);

/** One id for all companies, whose own ids repeat. */
export const platformId = (tenantId: number, id: number): number => id * 100 + tenantId;
export const companyAndId = (id: number) => ({ tenantId: id % 100, id: Math.floor(id / 100) });
