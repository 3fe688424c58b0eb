import { Button, TextInput } from '@mantine/core';
import IconCheck from '@tabler/icons-react/icons/IconCheck';
import { type FormEvent, type KeyboardEvent, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { isRefusal } from '../../../../../common/calls/sendOnce';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { focusInvalidField } from '../../../../../common/office/form/useFieldValidity';
import { NumberField } from '../../../../../common/office/NumberField';
import { useScreenUpTo } from '../../../../../common/office/useScreenUpTo';
import { useLastPress } from '../../../../../common/session/useLastPress';
import { usePersistedState } from '../../../../../common/session/usePersistedState';
import {
  getReceivedQuantities,
  type PurchaseOrderDetail,
  type PurchaseOrderLine,
  purchaseOrderChanges,
  type ReceivedQuantities,
} from '../../../../api/stock/purchasing';
import { itemCode } from '../../shared/itemCode';
import { LotExpiryInputs } from '../../shared/LotExpiryInputs';
import { StockFailure } from '../../shared/StockFailure';
import { useFailureToast } from '../../shared/useFailureToast';
import { WarehouseSelect } from '../../shared/WarehouseSelect';
import { OrderLineTable } from './OrderLineTable';
import classes from './orders.module.css';
import {
  canReceive,
  EMPTY_RECEIPT_LINE,
  inputTypedSince,
  isDeliveryBooked,
  type ReceiptInput,
  type ReceiptLineInput,
  toReceiptLines,
  withOrderLineNumber,
} from './receipt';

const EMPTY_RECEIPT = { arrivals: {} as ReceiptInput, warehouse: null as number | null, note: '' };

/** Form to book received goods of an order at their actual cost. */
export function ReceiveGoods({ order }: { order: PurchaseOrderDetail }) {
  const { t } = useTranslation();
  const name = `goods of ${order.id}`;
  const [delivery, setDelivery] = usePersistedState(name, EMPTY_RECEIPT);
  const { arrivals, warehouse, note } = delivery;
  const lastPress = useLastPress(() => name);
  /** Quantities before the first attempt. Kept until there is a response, as that attempt may be booked. */
  const known = useRef(
    (lastPress.current.unanswered?.input as { known?: ReceivedQuantities } | undefined)?.known,
  );
  const sent = useRef(delivery);
  const showLateFailure = useFailureToast();
  const receive = useChange(purchaseOrderChanges.receive, {
    isForm: true,
    lastPress,
    onAnswer() {
      known.current = undefined;
    },
    onFailure(error) {
      if (isRefusal(error)) known.current = undefined;
    },
    onLateFailure: (error, goods) =>
      showLateFailure(withOrderLineNumber(error, goods, order.lines), order.po_no),
    onDone(_, __, { by }) {
      // The first attempt was booked without the later corrections, so the user has to check these.
      if (by === 'earlierPressWithOtherContent') return;
      // Values that were typed while saving belong to the next delivery, mostly to the same warehouse.
      setDelivery((now) => ({
        arrivals: inputTypedSince(now.arrivals, sent.current.arrivals),
        note: now.note === sent.current.note ? '' : now.note,
        warehouse: now.warehouse,
      }));
    },
  });

  function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault();
    if (focusInvalidField(event)) return;
    known.current ??= getReceivedQuantities(order);
    sent.current = delivery;
    receive.press({
      id: order.id,
      known: known.current,
      lines: toReceiptLines(order.lines, arrivals),
      ...(warehouse !== null && { warehouse_id: warehouse }),
      ...(note.trim() && { note: note.trim() }),
    });
  }

  if (order.status !== 'ordered' && order.status !== 'partial') {
    const { failed, error, isPending } = receive;
    // The order may have been completed by a request whose response was lost.
    const isDone = isPending || (failed && !isRefusal(error) && isDeliveryBooked(order, failed));
    return (
      <>
        <OrderLineTable lines={order.lines} />
        {!isDone && <NotReceived lines={order.lines} arrivals={arrivals} />}
      </>
    );
  }

  return (
    <form className={classes.delivery} noValidate onSubmit={submit} onKeyDown={preventEarlySubmit}>
      <OrderLineTable
        lines={order.lines}
        receiptFields={(line) => (
          <ReceiptLineFields
            line={line}
            value={arrivals[line.id] ?? EMPTY_RECEIPT_LINE}
            onChange={(input) => setDelivery({ ...delivery, arrivals: { ...arrivals, [line.id]: input } })}
          />
        )}
      />
      <StockFailure error={withOrderLineNumber(receive.error, receive.failed, order.lines)} />
      <div className={classes.receive}>
        <WarehouseSelect
          clearable
          label={t('inventory.purchasing.warehouse')}
          value={warehouse}
          onChange={(id) => setDelivery({ ...delivery, warehouse: id })}
        />
        <TextInput
          dir="auto"
          label={t('inventory.purchasing.receiptNote')}
          value={note}
          onChange={(event) => setDelivery({ ...delivery, note: event.currentTarget.value })}
        />
        <div className={classes.main}>
          <Button
            type="submit"
            variant="filled"
            leftSection={<IconCheck size={16} stroke={1.6} />}
            disabled={!canReceive(order.lines, arrivals)}
            loading={receive.isPending}
          >
            {t('inventory.purchasing.receive')}
          </Button>
        </div>
      </div>
    </form>
  );
}

/** Prevents Enter from submitting a delivery that is still being entered. */
function preventEarlySubmit(event: KeyboardEvent) {
  const { key, ctrlKey, metaKey, target } = event;
  if (key === 'Enter' && !ctrlKey && !metaKey && target instanceof HTMLInputElement) event.preventDefault();
}

/** Quantities that were not saved, as a colleague completed or closed the order. */
function NotReceived({ lines, arrivals }: { lines: readonly PurchaseOrderLine[]; arrivals: ReceiptInput }) {
  const { t } = useTranslation();
  const missed = toReceiptLines(lines, arrivals).map(({ po_line_id, qty }) => {
    const line = lines.find(({ id }) => id === po_line_id);
    return t('inventory.scan.notSaved', { sku: line && itemCode(line), qty });
  });
  if (missed.length === 0) return null;
  const hint = t('inventory.purchasing.takesNoMore', { add: t('inventory.tabs.add') });
  return <FailureAlert error={[...missed, hint].join(' ')} />;
}

interface ReceiptLineFieldsProps {
  line: PurchaseOrderLine;
  value: ReceiptLineInput;
  onChange: (value: ReceiptLineInput) => void;
}

function ReceiptLineFields({ line, value, onChange }: ReceiptLineFieldsProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const set = (fields: Partial<ReceiptLineInput>) => onChange({ ...value, ...fields });
  const field = (name: 'cost' | 'qty', label: string, placeholder: string) => (
    <div>
      {/* Only visible where the table has no header. */}
      <span className={classes.label} aria-hidden>
        {label}
      </span>
      <NumberField
        classNames={{ input: classes.typed, wrapper: name === 'qty' ? classes.now : undefined }}
        aria-label={`${label} ${itemCode(line)}`}
        placeholder={String(Math.max(0, Number(placeholder)))}
        value={value[name]}
        onChange={(text) => set({ [name]: text })}
      />
    </div>
  );
  return (
    <>
      {field('cost', t('inventory.purchasing.actualCost'), line.unit_cost)}
      {field('qty', t('inventory.purchasing.receiveNow'), line.qty_remaining)}
      {line.lot_tracked && (
        <div className={classes.lot}>
          <LotExpiryInputs
            size={isPhone ? 'sm' : 'xs'}
            lotNo={value.lotNo}
            expiry={value.expiry}
            onLotNo={(lotNo) => set({ lotNo })}
            onExpiry={(expiry) => set({ expiry })}
          />
        </div>
      )}
    </>
  );
}
