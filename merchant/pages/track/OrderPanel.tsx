import IconTruck from '@tabler/icons-react/icons/IconTruck';
import { formatTrackingDate, type TrackedOrder, type TrackedShipment } from '../../api/stock/publicPages';
import { fillPlaceholders, getLanguage, getTexts } from '../../shared/public/texts';
import classes from './track.module.css';

/** Text colours for the colour names of statuses, dark enough to be readable on their own tint. */
const COLORS: Record<string, string> = {
  red: '#b02525',
  pink: '#a61e4d',
  grape: '#862e9c',
  violet: '#5f3dc4',
  indigo: '#364fc7',
  blue: '#1864ab',
  cyan: '#0b6478',
  teal: '#08684c',
  green: '#226c30',
  lime: '#466f0b',
  yellow: '#8a4a00',
  orange: '#a63a0a',
};
const GRAY = '#495057';
/** Opacity of the tint, as the last two digits of a hex colour. */
const TINT_ALPHA = '1f';

const statusLabel = ({ label_bn, label_en }: TrackedOrder['status']) =>
  (getLanguage() === 'en' && label_en) || label_bn;

export function OrderPanel({ order }: { order: TrackedOrder }) {
  const { publicTracking: texts } = getTexts();
  const color = COLORS[order.status.color ?? ''] ?? GRAY;
  return (
    <article className={classes.card}>
      <div className={classes.head}>
        <div>
          <h2>
            <bdi dir="ltr">#{order.invoice_no}</bdi>
          </h2>
          <p className={classes.muted}>
            {fillPlaceholders(texts.placedAt, { date: formatTrackingDate(order.placed_at, getLanguage()) })}
          </p>
        </div>
        <span className={classes.status} style={{ color, background: color + TINT_ALPHA }}>
          {statusLabel(order.status)}
        </span>
      </div>
      <h3>{texts.items}</h3>
      {order.items.map(({ item_name, qty }, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the lines have no ids and never move
        <p key={index}>
          <bdi>{item_name}</bdi> × {qty}
        </p>
      ))}
      {order.shipments.length > 0 && <h3>{texts.shipments}</h3>}
      {order.shipments.map((shipment) => (
        <Shipment key={shipment.awb_no} shipment={shipment} />
      ))}
    </article>
  );
}

function Shipment({ shipment }: { shipment: TrackedShipment }) {
  const { awb_no, courier_name, status, tracking_events: events } = shipment;
  // By date, as couriers return their events in either order.
  const newest = Math.max(...events.map(({ occurred_at }) => Date.parse(occurred_at) || 0));
  return (
    <section className={classes.shipment}>
      <h4>
        {fillPlaceholders(getTexts().publicTracking.awbLabel, {
          awb: awb_no,
          courier: courier_name || status,
        })}
      </h4>
      {events.length > 0 && (
        <ol>
          {events.map((event) => (
            <li
              key={event.occurred_at + event.status}
              data-newest={Date.parse(event.occurred_at) === newest || undefined}
            >
              <span className={classes.truck}>
                <IconTruck size={16} stroke={1.6} aria-hidden />
              </span>
              <strong>
                <bdi>{event.status}</bdi>
              </strong>
              {event.note && (
                <p>
                  <bdi>{event.note}</bdi>
                </p>
              )}
              <p>{formatTrackingDate(event.occurred_at, getLanguage())}</p>
            </li>
          ))}
        </ol>
      )}
    </section>
  );
}
