import { useCallback, useEffect, useRef } from 'react';
import { failureText } from '../../../../../common/failures/failureText';
import { isBdMobile } from '../../../../../common/office/values/phones';
import { searchContactByPhone } from '../../../../api/sales/contacts';
import { i18n } from '../../../../frame/i18n';
import { applyPhoneSearch } from '../draft/orderDraft';
import { useOrderDraft, useOrderDraftStore } from '../draft/useOrderDraft';

const PHONE_LOOKUP_DEBOUNCE_MS = 400;

/** Searches for the customer as soon as the field has a complete phone number, and on demand. */
export function useCustomerSearch() {
  const store = useOrderDraftStore();
  const phone = useOrderDraft((draft) => draft.phone.trim());
  const waiting = useRef(0);
  const searches = useRef(0);

  const search = useCallback(async () => {
    clearTimeout(waiting.current);
    const searchedPhone = store.getState().phone.trim();
    if (!searchedPhone) return;
    const searchId = ++searches.current;
    const isCurrent = () => searchId === searches.current && store.getState().phone.trim() === searchedPhone;
    store.setState({ notice: null });
    try {
      const answer = await searchContactByPhone(searchedPhone);
      if (!isCurrent()) return;
      const notice = i18n.t('orders.newPhoneWillCreateContact');
      store.setState((draft) => applyPhoneSearch(draft, answer, notice));
    } catch (error) {
      if (isCurrent()) store.setState({ contact: null, notice: failureText(error) });
    }
  }, [store]);

  useEffect(() => {
    if (!isBdMobile(phone)) return;
    waiting.current = window.setTimeout(search, PHONE_LOOKUP_DEBOUNCE_MS);
    return () => clearTimeout(waiting.current);
  }, [phone, search]);

  return search;
}
