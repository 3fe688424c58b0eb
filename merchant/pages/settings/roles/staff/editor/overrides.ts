import type { HrmPermission } from '../../../../../api/staff/roles';
import { humanized } from '../../roleNames';

/** Only the last word of the code, unlike in the matrix. */
export function overrideLabel({ code, label_bn }: HrmPermission, language: string): string {
  if (language !== 'en') return label_bn || code;
  return humanized(code.split('.').at(-1) || code);
}

interface Wanted {
  allowed: boolean;
  /** What the shown role grants. */
  byRole: boolean;
  /** Whether that is the role the member holds, and not one that was only chosen in the form. */
  isStoredRole: boolean;
}

/**
 * What is stored when a switch is pressed; undefined takes the exception away. With another role than the member's
 * own on show, an exception never goes: the real role might then allow what was just switched off.
 */
export const overrideFor = ({ allowed, byRole, isStoredRole }: Wanted): boolean | undefined =>
  isStoredRole && allowed === byRole ? undefined : allowed;
