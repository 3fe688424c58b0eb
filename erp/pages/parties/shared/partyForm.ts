import type { Party, PartyFields, PartyRole } from '../../../api/parties';
import { t } from '../../../frame/useTranslation';
import { formatDecimal, isValidAmount, normalizeAmount } from '../../../shared/amounts';
import { isEmail } from '../../../shared/isEmail';

/** The form values of a party, with empty strings for missing ones. */
export interface PartyValues {
  name: string;
  phone: string;
  email: string;
  tax_id: string;
  roles: PartyRole[];
  payment_terms_days: string;
  credit_limit: string;
  credit_hold: boolean;
}

export const NEW_PARTY: PartyValues = {
  name: '',
  phone: '',
  email: '',
  tax_id: '',
  roles: ['customer'],
  payment_terms_days: '',
  credit_limit: '',
  credit_hold: false,
};

export const partyValues = (party: Party): PartyValues => ({
  name: party.name,
  phone: party.phone ?? '',
  email: party.email ?? '',
  tax_id: party.tax_id ?? '',
  roles: party.roles,
  payment_terms_days: String(party.payment_terms_days ?? ''),
  credit_limit: party.credit_limit === null ? '' : formatDecimal(party.credit_limit),
  credit_hold: party.credit_hold,
});

export const orNull = (text: string): string | null => text.trim() || null;

export const partyFields = (values: PartyValues): PartyFields => ({
  name: values.name.trim(),
  phone: orNull(values.phone),
  email: orNull(values.email),
  tax_id: orNull(values.tax_id),
  payment_terms_days: values.payment_terms_days === '' ? null : Number(values.payment_terms_days),
  credit_limit: values.credit_limit.trim() ? normalizeAmount(values.credit_limit.trim()) : null,
  credit_hold: values.credit_hold,
  roles: values.roles,
});

export const checkParty = ({ name, email, credit_limit }: PartyValues) => {
  const limit = credit_limit.trim();
  return {
    name: name.trim() ? null : t('common.validation.nameRequired'),
    email: !email.trim() || isEmail(email) ? null : t('common.validation.emailInvalid'),
    credit_limit: !limit || isValidAmount(limit) ? null : t('party.form.validation.validCreditLimit'),
  };
};
