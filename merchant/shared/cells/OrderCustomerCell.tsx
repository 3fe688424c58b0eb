import { memo } from 'react';
import { useTranslation } from 'react-i18next';
import { Ltr } from '../../../common/office/Ltr';
import { CallButton, CopyPhoneButton, WhatsappButton } from '../../../common/office/phoneButtons';
import type { Order } from '../../api/orders/orders';
import { CellBadge, EmptyCell } from './CellBadge';
import { ContactNameLabel } from './ContactNameLabel';
import cells from './cells.module.css';
import classes from './OrderCustomerCell.module.css';
import { OrderSubStatusMenu } from './OrderSubStatusMenu';

/** The recipient: name and stage, phone number, address. */
export const OrderCustomerCell = memo(function OrderCustomerCell({ order }: { order: Order }) {
  const { t } = useTranslation();
  const name = order.ship_name || order.customer_name;
  const phone = order.ship_phone || order.customer_phone;
  const address = [order.ship_address, order.ship_district].filter(Boolean).join(', ');
  const siblings = order.sibling_order_count ?? 0;
  return (
    <div className={classes.customer}>
      <div className={classes.head}>
        <span className={classes.name}>
          {name ? (
            <ContactNameLabel
              name={name}
              customerType={order.customer_type}
              subStatus={order.customer_sub_status}
              titled
            />
          ) : (
            <EmptyCell />
          )}
        </span>
        <span className={classes.end}>
          <OrderSubStatusMenu order={order} t={t} />
        </span>
      </div>
      {(order.has_other_open_orders || siblings > 0) && (
        <div className={classes.marks}>
          {order.has_other_open_orders && (
            <CellBadge color="orange" title="Same phone already has another non-cancel order in the queue">
              Queue DUP
            </CellBadge>
          )}
          {siblings > 0 && (
            <CellBadge color="orange" title={t('orders.duplicateSiblingTitle', { count: siblings })}>
              {t('orders.duplicateShort', { count: siblings })}
            </CellBadge>
          )}
        </div>
      )}
      {phone ? (
        <div className={classes.phone}>
          <Ltr>{phone}</Ltr>
          <span className={classes.actions}>
            <CopyPhoneButton phone={phone} />
            <CallButton phone={phone} />
            <WhatsappButton phone={phone} />
          </span>
        </div>
      ) : (
        <EmptyCell />
      )}
      {address && (
        <div className={`${cells.line} ${cells.typed} ${cells.dim}`} dir="auto" title={address}>
          {address}
        </div>
      )}
    </div>
  );
});
