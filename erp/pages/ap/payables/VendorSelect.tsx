import type { PartyRole } from '../../../api/parties';
import type { IdSelectProps } from '../../../shared/pickers/IdSelect';
import { PartySelect } from '../../../shared/pickers/PartySelect';

const VENDORS: PartyRole = 'vendor';

export const VendorSelect = (select: Omit<IdSelectProps, 'role'>) => (
  <PartySelect required role={VENDORS} {...select} />
);
