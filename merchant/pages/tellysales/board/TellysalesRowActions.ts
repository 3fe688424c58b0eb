import { createContext } from 'react';
import type { Edit } from '../../../../common/office/calls/mergeEdit';
import type { LeadStatus, TellysalesLeadStatus, TellysalesTarget } from '../../../api/sales/telesales';

/** Actions of the rows. They are shared, so that only one call and one change of a lead run at a time. */
export interface RowActions {
  onSms: (target: TellysalesTarget) => void;
  onCall: (target: TellysalesTarget) => void;
  isCalling: boolean;
  leadStatuses: readonly TellysalesLeadStatus[];
  onLeadStatus: (change: Edit<LeadStatus>) => void;
  isChangingLead: boolean;
  /** Selected statuses by lead id, until the refetched rows contain them. */
  chosen: Readonly<Record<number, string>>;
}

export const TellysalesRowActions = createContext<RowActions>({
  onSms: () => undefined,
  onCall: () => undefined,
  isCalling: false,
  leadStatuses: [],
  onLeadStatus: () => undefined,
  isChangingLead: false,
  chosen: {},
});
