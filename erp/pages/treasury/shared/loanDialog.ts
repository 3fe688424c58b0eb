import type { useManageAllowed } from '../../../shared/useManageAllowed';

/** The common props of all loan dialogs. */
export interface LoanDialogProps {
  opened: boolean;
  onClose(): void;
  manage: ReturnType<typeof useManageAllowed>;
}
