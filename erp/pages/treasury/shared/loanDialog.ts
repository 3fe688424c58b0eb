import type { useManageAllowed } from '../../../shared/useManageAllowed';

/** What every dialog about loans is given. */
export interface LoanDialogProps {
  opened: boolean;
  onClose(): void;
  manage: ReturnType<typeof useManageAllowed>;
}
