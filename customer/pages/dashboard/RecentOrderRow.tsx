import type { PortalOrder } from '../../api/orders';
import { CompanyAvatar } from '../../shared/CompanyAvatar';
import { ListRow } from '../../shared/ListRow';
import { OrderStatusBadge } from '../../shared/OrderStatusBadge';
import classes from './RecentOrderRow.module.css';

export const RecentOrderRow = ({ order }: { order: PortalOrder }) => (
  <ListRow to={`/orders/${order.id}`} className={classes.row}>
    <CompanyAvatar name={order.company_name} logoUrl={order.company_logo_url} size={40} />
    <div className={classes.text}>
      <div className={classes.company}>{order.company_name}</div>
      <div className={classes.number}>{order.order_number}</div>
    </div>
    <OrderStatusBadge status={order.portal_status} />
  </ListRow>
);
