import { PARTY_ROLES, type PartyRole } from '../../../api/parties';
import { t } from '../../../frame/useTranslation';

/** A role that is newer than this program is shown as it came. */
export const partyRoleLabel = (role: PartyRole): string => t(`party.role.${role}`, { defaultValue: role });

export const partyRoleOptions = () => PARTY_ROLES.map((value) => ({ value, label: partyRoleLabel(value) }));
