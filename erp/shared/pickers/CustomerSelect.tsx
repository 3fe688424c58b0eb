import type { PartyRole } from '../../api/parties';
import type { IdSelectProps } from './IdSelect';
import { PartySelect } from './PartySelect';

const CUSTOMERS: PartyRole = 'customer';

export const CustomerSelect = (select: Omit<IdSelectProps, 'role'>) => (
  <PartySelect role={CUSTOMERS} {...select} />
);
