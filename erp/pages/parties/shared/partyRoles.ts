import { PARTY_ROLES, type PartyRole } from '../../../api/parties';
import { t } from '../../../frame/useTranslation';

/** Unknown roles are shown as the service names them. */
export const partyRoleLabel = (role: PartyRole): string => t(`party.role.${role}`, { defaultValue: role });

export const partyRoleOptions = () => PARTY_ROLES.map((value) => ({ value, label: partyRoleLabel(value) }));
