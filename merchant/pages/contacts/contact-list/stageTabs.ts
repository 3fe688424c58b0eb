import type { ContactSubStatus } from '../../../api/sales/contacts';
import { CONTACT_MOTHER_STATUSES, motherStatusOf } from '../../../api/sales/contactVocabulary';
import { i18n } from '../../../frame/i18n';

export interface StageTab {
  code: string;
  label: string;
}

export const ALL_CONTACTS = 'all_contacts';

const GROUPED = new Set(CONTACT_MOTHER_STATUSES.flatMap(({ children }) => children));

/** The tabs below a group: the whole group, then its stages in the service's order. */
export function stageTabs(groupCode: string, statuses: readonly ContactSubStatus[]): StageTab[] {
  const group = motherStatusOf(groupCode);
  const whole = group
    ? { code: group.code, label: i18n.t(group.allLabelKey) }
    : { code: ALL_CONTACTS, label: i18n.t('contacts.statusAllContacts') };
  const stages = statuses.filter(
    ({ code, active }) =>
      active && code !== ALL_CONTACTS && (group ? group.children.includes(code) : !GROUPED.has(code)),
  );
  return [whole, ...stages.map(({ code, label_bn }) => ({ code, label: label_bn }))];
}
