import { createContext } from 'react';
import type { TellysalesLeadStatus, TellysalesTarget } from '../../../api/sales/telesales';

interface LeadChange {
  id: number;
  subStatus: string;
}

/** What the rows can do. They share it: one call at a time, and one change of a lead. */
export interface RowActions {
  onSms: (target: TellysalesTarget) => void;
  onCall: (target: TellysalesTarget) => void;
  isCalling: boolean;
  leadStatuses: readonly TellysalesLeadStatus[];
  onLeadStatus: (change: LeadChange) => void;
  /** On its way. */
  leadChange: LeadChange | undefined;
}

export const TellysalesRowActions = createContext<RowActions>({
  onSms: () => undefined,
  onCall: () => undefined,
  isCalling: false,
  leadStatuses: [],
  onLeadStatus: () => undefined,
  leadChange: undefined,
});
