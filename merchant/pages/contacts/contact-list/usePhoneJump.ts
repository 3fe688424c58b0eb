import { useState } from 'react';
import { useNavigate } from 'react-router';
import { failureText } from '../../../../common/failures/failureText';
import { plainNumber } from '../../../../common/values/latinDigits';
import { searchContactByPhone } from '../../../api/sales/contacts';
import { i18n } from '../../../frame/i18n';
import { useAuthStore } from '../../../frame/session';
import { FROM_LIST } from '../../../shared/BackLink';

/** At least eight characters, with optional spaces and dashes. */
const PHONE = /^\+?\d[\d -]{7,}$/;

/** Entering a complete phone number in the search opens the contact instead of a list. */
export function usePhoneJump() {
  const navigate = useNavigate();
  const maySearch = useAuthStore((state) => state.permissions.has('feature.search'));
  const [notice, setNotice] = useState('');

  async function openByPhone(field: HTMLInputElement) {
    const phone = field.value.trim();
    setNotice('');
    if (!maySearch || !PHONE.test(plainNumber(phone))) return;
    // Ignores the response if the search was edited or closed meanwhile.
    const isCurrent = () => field.isConnected && field.value.trim() === phone;
    try {
      const { contact } = await searchContactByPhone(phone);
      if (!isCurrent()) return;
      if (contact) void navigate(`/contacts/${contact.id}`, { state: FROM_LIST });
      else setNotice(i18n.t('contacts.notFound'));
    } catch (error) {
      if (isCurrent()) setNotice(failureText(error));
    }
  }

  return { notice, jump: openByPhone };
}
