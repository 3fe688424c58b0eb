import { Button, Group, Stack, Text, Textarea } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../../common/office/PageCard';
import { noteOf, type Order, orderChanges } from '../../../../api/orders/orders';
import { ShowIfPermitted } from '../../../../frame/Gates';

/** Note for the courier. */
export function ShippingNotePanel({ order }: { order: Pick<Order, 'id' | 'order_note'> }) {
  const { t } = useTranslation();
  const [isEditing, { open, close }] = useDisclosure();
  const stored = order.order_note ?? '';
  if (isEditing) {
    return (
      <PageCard title={t('orders.shippingNote')}>
        <ShippingNoteForm order={order} onClose={close} />
      </PageCard>
    );
  }
  return (
    <PageCard
      title={t('orders.shippingNote')}
      end={
        <ShowIfPermitted code="action.order.edit">
          <Button size="xs" onClick={open}>
            {t(stored ? 'orders.edit' : 'orders.addShippingNote')}
          </Button>
        </ShowIfPermitted>
      }
    >
      <Text
        dir="auto"
        w="fit-content"
        c={stored ? undefined : 'dimmed'}
        style={{ whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' }}
      >
        {stored || t('orders.noShippingNote')}
      </Text>
    </PageCard>
  );
}

interface ShippingNoteFormProps {
  order: Pick<Order, 'id' | 'order_note'>;
  onClose: () => void;
}

function ShippingNoteForm({ order, onClose }: ShippingNoteFormProps) {
  const { t } = useTranslation();
  const record = noteOf(order);
  const { field, isPending, error, submit } = useRecordForm({
    record,
    change: orderChanges.setNote,
    input: (_, edited) => ({ id: order.id, opened: record, edited }),
    onSaved: onClose,
  });
  return (
    <Stack
      component="form"
      gap="sm"
      onSubmit={(event) => {
        event.preventDefault();
        submit();
      }}
    >
      <Textarea
        ref={focusEnd}
        autosize
        minRows={2}
        dir="auto"
        aria-label={t('orders.shippingNote')}
        placeholder={t('orders.shippingNote')}
        {...field('order_note')}
      />
      <FailureAlert error={error} />
      <Group gap="xs">
        <Button type="submit" variant="light" color="teal" loading={isPending}>
          {t('orders.save')}
        </Button>
        <Button onClick={onClose}>{t('orders.cancel')}</Button>
      </Group>
    </Stack>
  );
}

/** Moves the focus to the end of the text, as the clicked button is unmounted. */
function focusEnd(field: HTMLTextAreaElement | null) {
  field?.focus();
  field?.setSelectionRange(field.value.length, field.value.length);
}
