import { Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { offerChanges, type PostOrderMessage } from '../../../api/stock/upsellOffers';
import { parseRecordId } from '../../../shared/parseRecordId';
import { RuntimeBlock } from './RuntimeBlock';

/** Sends the message with an offer that follows an order. */
export function SendAfterOrder() {
  const { t } = useTranslation();
  const [offer, setOffer] = useState('');
  const [order, setOrder] = useState('');
  const [sent, setSent] = useState<PostOrderMessage>();
  const send = useChange(offerChanges.sendAfterOrder, {
    onDone: setSent,
    onFailure: () => setSent(undefined),
  });

  return (
    <RuntimeBlock
      title={t('upsell.postOrderWaTitle')}
      submitText={t('upsell.waSubmit')}
      change={send}
      isIncomplete={!parseRecordId(offer) || !parseRecordId(order)}
      onSubmit={() => send.press({ offer_id: parseRecordId(offer), order_id: parseRecordId(order) })}
      result={
        sent && (
          <Text size="sm">
            {sent.campaign_send_id ?? '—'} · cost {sent.message_cost}
          </Text>
        )
      }
    >
      <TextInput
        inputMode="numeric"
        label={t('upsell.offerId')}
        value={offer}
        onChange={(event) => setOffer(event.currentTarget.value)}
      />
      <TextInput
        inputMode="numeric"
        label={t('upsell.orderId')}
        value={order}
        onChange={(event) => setOrder(event.currentTarget.value)}
      />
    </RuntimeBlock>
  );
}
