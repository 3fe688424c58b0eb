import type { FunctionStatus } from '../../../api/administration/gateway';

export const STATUSES: Record<FunctionStatus, { label: string; color: string }> = {
  on: { label: 'On', color: 'green' },
  founder_only: { label: 'Founder only', color: 'violet' },
  off: { label: 'Off', color: 'red' },
};
