import { ExplainedError } from '../../../../common/failureText';
import { withTimeout } from '../../../../common/withTimeout';
import {
  type ChatOrder,
  getThread,
  isRefusal,
  placeOrderFromThread,
  type ThreadMessage,
} from '../../../api/threads';

/** The dialog stays open for as long as its order is under way. */
const PATIENCE_MS = 20_000;

const orderNumbers = (messages: readonly ThreadMessage[]) =>
  messages.flatMap(({ direction, order_ref }) =>
    direction === 'out' && order_ref ? [order_ref.order_number] : [],
  );

/**
 * Places the orders of one conversation. The service has no key against repeats, so after an attempt without an
 * answer it is the conversation that tells whether the order has arrived.
 */
export function chatOrders(threadId: number) {
  /** The order whose answer is missing, and those that the conversation had before it. */
  let unanswered: { text: string; before: readonly string[] } | null = null;

  async function findArrived(before: readonly string[]) {
    const { messages } = await withTimeout(getThread(threadId), PATIENCE_MS, 'connection timeout');
    const invoice_no = orderNumbers(messages).findLast((number) => !before.includes(number));
    return invoice_no ? { invoice_no } : null;
  }

  /** `messages`: the conversation as it stands. */
  return async function place(order: ChatOrder, messages: readonly ThreadMessage[]) {
    const text = JSON.stringify(order);
    const last = unanswered?.text === text ? unanswered : null;
    const { before } = last ?? { before: orderNumbers(messages) };
    let placed = last && (await findArrived(before));
    try {
      unanswered = { text, before };
      placed ??= await withTimeout(placeOrderFromThread(threadId, order), PATIENCE_MS, 'connection timeout');
    } catch (error) {
      if (isRefusal(error)) unanswered = null;
      else placed = await findArrived(before).catch(() => null);
      if (!placed) throw isRefusal(error) ? error : new ExplainedError(MAY_HAVE_ARRIVED);
    }
    unanswered = null;
    return placed;
  };
}

const MAY_HAVE_ARRIVED =
  'No answer came, so your order may have arrived. Look at the conversation before you try again.';
