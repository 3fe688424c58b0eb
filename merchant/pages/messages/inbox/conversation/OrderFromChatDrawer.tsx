import { ActionIcon, Alert, Button, Stack, Text, TextInput, Title } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { FormFrame } from '../../../../../common/office/form/FormFrame';
import { getChoices } from '../../../../../common/office/form/getChoices';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../../common/office/NumberField';
import { useScreenUpTo } from '../../../../../common/office/useScreenUpTo';
import { type Conversation, conversationChanges } from '../../../../api/inbox/conversations';
import { contactQueries } from '../../../../api/sales/contacts';
import { FROM_LIST } from '../../../../shared/BackLink';
import { CatalogueSelect } from '../../../../shared/catalogue/CatalogueSelect';
import { QUANTITY_LIMITS } from '../../../../shared/orders/newOrderLine';
import { useProducts } from '../../../../shared/orders/products/useProducts';
import classes from './OrderFromChatDrawer.module.css';
import { type InboxOrderLine, newInboxOrderLine, toOrderItems } from './orderLines';

interface OrderFromChatDrawerProps {
  conversation: Conversation;
  onClose: () => void;
}

/** With a constant key. After a reload, a new one would look like a change by another user. */
const FIRST_LINES: readonly InboxOrderLine[] = [newInboxOrderLine('first')];

/** Creates an order for the customer of the conversation. */
export function OrderFromChatDrawer({ conversation, onClose }: OrderFromChatDrawerProps) {
  const { t } = useTranslation();
  const [orderId, setOrderId] = useState<number | null>(null);
  return (
    <aside className={classes.drawer} aria-label={t('inbox.orderFromChat')}>
      <Title order={2} size="h3" mb="sm">
        {t('inbox.orderFromChat')}
      </Title>
      {orderId === null ? (
        // Without a `key`: a comment may be replaced by the Messenger thread of the same person once that is loaded.
        <OrderForm conversation={conversation} onClose={onClose} onPlaced={setOrderId} />
      ) : (
        <Stack gap="xs">
          <Alert color="teal" role="status" icon={<IconCheck size={20} stroke={1.6} />}>
            {t('inbox.orderCreated')}
          </Alert>
          <Button variant="filled" component={Link} to={`/orders/${orderId}`} state={FROM_LIST}>
            {t('inbox.viewOrder')}
          </Button>
          <Button onClick={onClose}>{t('common.back')}</Button>
        </Stack>
      )}
    </aside>
  );
}

function OrderForm({
  conversation,
  onClose,
  onPlaced,
}: OrderFromChatDrawerProps & { onPlaced(id: number): void }) {
  const { t } = useTranslation();
  const { id, contact_id, channel, channel_thread_uid } = conversation;
  const { data: contact } = useQuery({
    ...contactQueries.detail(contact_id ?? 0),
    enabled: contact_id !== null,
  });
  const [inputError, setInputError] = useState<string | null>(null);
  const form = useRecordForm({
    record: {
      ship_name: contact?.full_name ?? '',
      // In WhatsApp, the id of the thread is the customer's phone number.
      ship_phone:
        contact?.primary_phone || (channel === 'whatsapp' ? channel_thread_uid.replace(/\D/g, '') : ''),
      ship_address: contact?.address ?? '',
      ship_district: contact?.district ?? '',
      lines: FIRST_LINES,
    },
    change: conversationChanges.placeOrder,
    input: (_, { lines, ...receiver }) => ({
      id,
      items: toOrderItems(lines),
      ...Object.fromEntries(Object.entries(receiver).filter(([, text]) => text)),
    }),
    onSaved: (order) => onPlaced(order.id),
  });

  function findInputError() {
    if (contact_id === null) return t('inbox.noLinkedContact');
    if (!form.values.ship_phone.trim()) return t('inbox.shipPhoneRequired');
    return toOrderItems(form.values.lines).length === 0 ? t('orders.itemsRequired') : null;
  }
  function submit() {
    const found = findInputError();
    setInputError(found);
    if (!found) form.submit();
  }

  return (
    <FormFrame
      isLong
      form={{ submit, isPending: form.isPending, error: inputError ?? form.error }}
      cancel={onClose}
      saveText={t('inbox.createOrder')}
      footClassName={classes.foot}
    >
      {contact_id === null && <Alert color="yellow">{t('inbox.noLinkedContact')}</Alert>}
      <TextInput dir="auto" label={t('orders.shipName')} {...form.field('ship_name')} />
      <TextInput
        withAsterisk
        dir="ltr"
        type="tel"
        label={t('orders.shipPhone')}
        {...form.field('ship_phone')}
      />
      <TextInput dir="auto" label={t('orders.shipAddress')} {...form.field('ship_address')} />
      <TextInput dir="auto" label={t('orders.shipDistrict')} {...form.field('ship_district')} />
      <Lines lines={form.values.lines} onChange={(lines) => form.set({ lines })} />
    </FormFrame>
  );
}

interface LinesProps {
  lines: readonly InboxOrderLine[];
  onChange: (lines: readonly InboxOrderLine[]) => void;
}

function Lines({ lines, onChange }: LinesProps) {
  const { t } = useTranslation();
  const products = getChoices(useProducts());
  const isTouch = useScreenUpTo('touch');
  const change = (key: string, changes: Partial<InboxOrderLine>) =>
    onChange(lines.map((line) => (line.key === key ? { ...line, ...changes } : line)));
  return (
    <div>
      <Text fw={600}>{t('orders.items')}</Text>
      {lines.map((line, index) => (
        <div key={line.key} data-ends-level className={classes.line}>
          <CatalogueSelect
            className={classes.product}
            // The other fields are mostly prefilled. Not on touch devices, where the keyboard would cover them.
            autoFocus={index > 0 || !isTouch}
            {...products.field}
            products={products.all}
            describe={({ name_bn, sku, sell_price }) => `${name_bn} (${sku}) — ${sell_price}`}
            value={line.product_id}
            onChange={(product_id) => change(line.key, { product_id })}
            {...(index === 0 ? { label: t('orders.product') } : { 'aria-label': t('orders.product') })}
          />
          <NumberField
            w={64}
            {...QUANTITY_LIMITS}
            value={line.qty}
            onChange={(qty) => change(line.key, { qty })}
            {...(index === 0 ? { label: t('orders.qty') } : { 'aria-label': t('orders.qty') })}
          />
          <ActionIcon
            aria-label={t('orders.removeItem')}
            disabled={lines.length === 1}
            onClick={() => onChange(lines.filter(({ key }) => key !== line.key))}
          >
            <IconTrash size={18} stroke={1.6} />
          </ActionIcon>
        </div>
      ))}
      <Button
        mt="xs"
        variant="subtle"
        leftSection={<IconPlus size={16} stroke={1.6} />}
        onClick={() => onChange([...lines, newInboxOrderLine()])}
      >
        {t('orders.addItem')}
      </Button>
    </div>
  );
}
