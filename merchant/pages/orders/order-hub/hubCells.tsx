import IconBottle from '@tabler/icons-react/icons/IconBottle';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { formatDueTrimmed, formatQuantity } from '../../../../common/office/values/amounts';
import { orderSourceColor, orderSourceText } from '../../../api/orders/orderLabels';
import type { Order } from '../../../api/orders/orders';
import { resolveMediaUrl } from '../../../frame/client';
import { FROM_LIST } from '../../../shared/BackLink';
import { CellBadge } from '../../../shared/cells/CellBadge';
import cells from '../../../shared/cells/cells.module.css';
import { ProductThumb } from '../../../shared/cells/ProductThumb';
import classes from './hubCells.module.css';

/** Cells that only the board has. */

interface OfOrder {
  order: Order;
}

export const InvoiceCell = ({ order }: OfOrder) => (
  <Link
    className={`${cells.invoice} ${cells.line} ${classes.invoice}`}
    to={`/orders/${order.id}`}
    state={FROM_LIST}
  >
    <Ltr>{order.invoice_no}</Ltr>
  </Link>
);

export const DueCell = ({ order: { grand_total, advance_paid } }: OfOrder) => (
  <span title={`Total ${grand_total} − Advance ${advance_paid}`}>
    <Ltr>
      <small className={cells.dim}>BDT</small>{' '}
      <b className={cells.strong}>{formatDueTrimmed(grand_total, advance_paid)}</b>
    </Ltr>
  </span>
);

export function SourceCell({ order }: OfOrder) {
  const text = orderSourceText(order.source, order, { compact: true });
  return (
    <CellBadge color={orderSourceColor(order.source)} title={text === '—' ? undefined : text}>
      {text}
    </CellBadge>
  );
}

/** Number of pieces in the order, at least 1. */
export function countPieces({ items = [] }: Order): string {
  const sum = items.reduce((total, item) => total + Number(item.qty ?? 0), 0);
  return formatQuantity(sum || 1);
}

export function FirstProduct({ order }: OfOrder) {
  const [item, ...others] = order.items ?? [];
  const name = item?.product_name || item?.item_name;
  return (
    <span className={cells.item}>
      {item?.product_image ? (
        <ProductThumb src={resolveMediaUrl(item.product_image)} />
      ) : (
        <span className={classes.bottle}>
          <IconBottle size={18} stroke={1.6} />
        </span>
      )}
      <span className={`${cells['item-text']} ${classes.product}`}>
        <span className={`${cells.line} ${cells.typed}`} dir="auto" title={name}>
          {name || '—'}
        </span>
        <span className={`${cells.line} ${cells.typed} ${cells.dim} ${classes.sku}`} dir="ltr">
          SKU: {item?.product_sku || '—'}
        </span>
        <span className={`${cells.line} ${cells.typed} ${cells.dim}`} dir="ltr">
          × {item ? formatQuantity(item.qty) : 1}
          {item?.weight && <span className={classes.weight}> · {item.weight}</span>}
        </span>
        {others.length > 0 && (
          <span className={classes.others}>
            <CellBadge color="gray">+{others.length}</CellBadge>
          </span>
        )}
      </span>
    </span>
  );
}
