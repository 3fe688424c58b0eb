import type { HrmPermission } from '../../../../../api/staff/roles';
import { humanizeCode } from '../../roleNames';

/** Uses only the last part of the code, unlike the matrix. */
export function overrideLabel({ code, label_bn }: HrmPermission, language: string): string {
  if (language !== 'en') return label_bn || code;
  return humanizeCode(code.split('.').at(-1) || code);
}

interface RequestedPermission {
  allowed: boolean;
  /** Whether the selected role grants the permission. */
  byRole: boolean;
  /** Whether the selected role is the user's stored one, and not only selected in the form. */
  isStoredRole: boolean;
}

/**
 * The override to store when a switch is clicked; undefined removes it. If another role than the stored one is
 * selected, overrides are never removed: the stored role might then allow what was just switched off.
 */
export const overrideFor = ({ allowed, byRole, isStoredRole }: RequestedPermission): boolean | undefined =>
  isStoredRole && allowed === byRole ? undefined : allowed;
