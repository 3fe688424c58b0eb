import { Card } from '@mantine/core';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import type { ReactNode } from 'react';
import { Link } from 'react-router';
import type { PortalOrder } from '../../../api/orders';
import { CompanyAvatar } from '../../../shared/CompanyAvatar';
import { formatExactTime } from '../../../shared/dateTexts';
import classes from './OrderFacts.module.css';

export function OrderFacts({ order }: { order: PortalOrder }) {
  const trackingNumber = order.courier_tracking?.awb_no;
  return (
    <Card py={4}>
      <dl className={classes.facts}>
        <Fact label="Company">
          <Link
            to={`/companies/${order.tenant_id}`}
            className={classes.company}
            data-testid="order-company-link"
          >
            <CompanyAvatar name={order.company_name} logoUrl={order.company_logo_url} size={28} />
            {order.company_name}
            <IconChevronRight size={16} stroke={1.6} className={classes.chevron} />
          </Link>
        </Fact>
        <Fact label="Amount">
          <strong>৳{order.amount}</strong>
        </Fact>
        {order.placed_at && <Fact label="Placed">{formatExactTime(order.placed_at)}</Fact>}
        {trackingNumber && <Fact label="Tracking number">{trackingNumber}</Fact>}
      </dl>
    </Card>
  );
}

const Fact = ({ label, children }: { label: string; children: ReactNode }) => (
  <div className={classes.fact}>
    <dt>{label}</dt>
    <dd>{children}</dd>
  </div>
);
