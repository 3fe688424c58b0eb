import type { IpActivity } from '../../../api/account';

interface IpWords {
  orders: string;
  orderBurst: string;
  blockedAttempt: string;
}

/** The reason why an IP address is listed, on one line. */
export function ipDetails(address: IpActivity, words: IpWords): string {
  const { order_count_24h: orders, last_event_kind: event, blocked, blocked_reason: reason } = address;
  const counted = orders > 0 ? `${orders} ${words.orders}` : '';
  const eventText = event && (event === 'order_burst' ? words.orderBurst : words.blockedAttempt);
  const activity = [counted, eventText].filter(Boolean).join(' · ');
  return blocked && reason ? `${activity} · ${reason}` : activity;
}
