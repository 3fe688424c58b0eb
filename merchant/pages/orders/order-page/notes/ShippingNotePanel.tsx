import { Button, Group, Stack, Text, Textarea } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { type Order, orderChanges } from '../../../../api/orders/orders';
import { ShowIfPermitted } from '../../../../frame/Gates';

interface ShippingNotePanelProps {
  order: Pick<Order, 'id' | 'order_note'>;
}

/** What the courier should know. Editing ends when the stored note has changed. */
export const ShippingNotePanel = ({ order }: ShippingNotePanelProps) => (
  <ShippingNote key={order.order_note} order={order} />
);

function ShippingNote({ order }: ShippingNotePanelProps) {
  const { t } = useTranslation();
  const stored = order.order_note ?? '';
  const [text, setText] = useState<string | null>(null);

  const { press, isPending, error } = useChange(orderChanges.setNote, { onDone: () => setText(null) });

  const editButton = (
    <ShowIfPermitted code="action.order.edit">
      <Button size="xs" onClick={() => setText(stored)}>
        {t(stored ? 'orders.edit' : 'orders.addShippingNote')}
      </Button>
    </ShowIfPermitted>
  );

  return (
    <PageCard title={t('orders.shippingNote')} end={text === null && editButton}>
      {text === null ? (
        <Text
          dir="auto"
          w="fit-content"
          c={stored ? undefined : 'dimmed'}
          style={{ whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' }}
        >
          {stored || t('orders.noShippingNote')}
        </Text>
      ) : (
        <Stack gap="sm">
          <Textarea
            ref={focusEnd}
            autosize
            minRows={2}
            dir="auto"
            aria-label={t('orders.shippingNote')}
            placeholder={t('orders.shippingNote')}
            value={text}
            onChange={(event) => setText(event.currentTarget.value)}
          />
          <FailureAlert error={error} />
          <Group gap="xs">
            <Button
              variant="light"
              color="teal"
              loading={isPending}
              onClick={() => press({ id: order.id, order_note: text.trim() || null })}
            >
              {t('orders.save')}
            </Button>
            <Button onClick={() => setText(null)}>{t('orders.cancel')}</Button>
          </Group>
        </Stack>
      )}
    </PageCard>
  );
}

/** The button that was pressed has gone; the keyboard goes on in the text. */
function focusEnd(field: HTMLTextAreaElement | null) {
  field?.focus();
  field?.setSelectionRange(field.value.length, field.value.length);
}
