import { createContext } from 'react';
import type { Edit } from '../../../../common/office/calls/mergeEdit';
import type { LeadStatus, TellysalesLeadStatus, TellysalesTarget } from '../../../api/sales/telesales';

/** What the rows can do. They share it: one call at a time, and one change of a lead. */
export interface RowActions {
  onSms: (target: TellysalesTarget) => void;
  onCall: (target: TellysalesTarget) => void;
  isCalling: boolean;
  leadStatuses: readonly TellysalesLeadStatus[];
  onLeadStatus: (change: Edit<LeadStatus>) => void;
  isChangingLead: boolean;
  /** By lead, the status that is on its way or stored, until the row has it. */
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
