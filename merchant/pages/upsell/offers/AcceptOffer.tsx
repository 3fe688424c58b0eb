import { Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { offerChanges, type UpsellAcceptance } from '../../../api/stock/upsellOffers';
import { parseRecordId } from '../../../shared/parseRecordId';
import { RuntimeBlock } from './RuntimeBlock';

const EMPTY = { offer: '', order: '', contact: '', uid: '' };

/** Adds an accepted offer to the customer's order. */
export function AcceptOffer() {
  const { t } = useTranslation();
  const [typed, setTyped] = useState(EMPTY);
  const [accepted, setAccepted] = useState<UpsellAcceptance>();
  const accept = useChange(offerChanges.accept, {
    onDone: setAccepted,
    onFailure: () => setAccepted(undefined),
  });
  const field = (name: keyof typeof EMPTY) => ({
    value: typed[name],
    onChange: (event: { currentTarget: HTMLInputElement }) =>
      setTyped({ ...typed, [name]: event.currentTarget.value }),
  });

  return (
    <RuntimeBlock
      title={t('upsell.acceptTitle')}
      submitText={t('upsell.acceptSubmit')}
      change={accept}
      isIncomplete={!parseRecordId(typed.offer) || !parseRecordId(typed.order) || !typed.uid.trim()}
      onSubmit={() =>
        accept.press({
          offer_id: parseRecordId(typed.offer),
          order_id: parseRecordId(typed.order),
          ...(typed.contact.trim() && { contact_id: parseRecordId(typed.contact) }),
          accept_uid: typed.uid.trim(),
        })
      }
      result={
        accepted && (
          <Text size="sm">
            {t('upsell.acceptResult', {
              id: accepted.id,
              order: accepted.order_id,
              revenue: accepted.incremental_revenue,
            })}
          </Text>
        )
      }
    >
      <TextInput inputMode="numeric" label={t('upsell.offerId')} {...field('offer')} />
      <TextInput inputMode="numeric" label={t('upsell.orderId')} {...field('order')} />
      <TextInput inputMode="numeric" label={t('upsell.contactId')} {...field('contact')} />
      <TextInput label={t('upsell.acceptUid')} {...field('uid')} />
    </RuntimeBlock>
  );
}
