import { Badge, Button, Group, Stack, Text, Title } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import IconHistory from '@tabler/icons-react/icons/IconHistory';
import IconLink from '@tabler/icons-react/icons/IconLink';
import IconPrinter from '@tabler/icons-react/icons/IconPrinter';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useQuery } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useLocation, useNavigate } from 'react-router';
import { copyToClipboard } from '../../../../common/office/copyToClipboard';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { showSuccessToast, toastFailure } from '../../../../common/office/toasts';
import { formatBnDateTime } from '../../../../common/office/values/dates';
import { statusOrColumnLabel } from '../../../api/orders/orderLabels';
import { getOrderTrackingLink, type Order } from '../../../api/orders/orders';
import { workflowQueries } from '../../../api/orders/orderWorkflows';
import { toCrmWebUrl } from '../../../api/stock/funnels';
import { BackLink } from '../../../shared/BackLink';
import { ContactPortalBadge } from '../../../shared/ContactPortalBadge';
import { OrdersPrintDialog } from '../../../shared/print/dialog/OrdersPrintDialog';
import { PhoneSearchModal } from './duplicates/PhoneSearchModal';
import { PriorOrdersDrawer } from './duplicates/PriorOrdersDrawer';
import classes from './OrderHeader.module.css';
import { useOrderDuplicates } from './useOrderDuplicates';

interface OrderHeaderProps {
  order: Order;
  /** Opens the list of the customer's other orders once it is loaded. */
  opensPriorOrders: boolean;
}

export function OrderHeader({ order, opensPriorOrders }: OrderHeaderProps) {
  const { t } = useTranslation();
  const { data: statuses } = useQuery(workflowQueries.statuses());
  return (
    <PageCard>
      <div className={classes.header} data-page-head>
        <Stack gap={4}>
          <Title order={1}>
            <Ltr>{order.invoice_no}</Ltr>
          </Title>
          <Group gap={6} c="dimmed">
            <span>
              <Ltr>#{order.id}</Ltr> · {t('orders.contactId')}: <Ltr>{order.contact_id}</Ltr>
            </span>
            <ContactPortalBadge contactId={order.contact_id} />
          </Group>
          <Group gap="sm">
            <Badge size="lg" color="teal" role="status" aria-label={t('orders.status')}>
              {statusOrColumnLabel(order.status_code, statuses ?? [], t)}
            </Badge>
            <Text c="dimmed">{formatBnDateTime(order.placed_at)}</Text>
          </Group>
        </Stack>
        <div className={classes.actions}>
          <PrintButton orderId={order.id} />
          <TrackingLinkButton orderId={order.id} />
          <PhoneSearchButton order={order} />
          <PriorOrdersButton orderId={order.id} opens={opensPriorOrders} />
          <Button
            component={BackLink}
            to="/orders"
            leftSection={<IconArrowLeft className="crm-arrow" size={16} stroke={1.6} />}
          >
            {t('common.back')}
          </Button>
        </div>
      </div>
    </PageCard>
  );
}

function PrintButton({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const [opened, { open, close }] = useDisclosure();
  return (
    <>
      <Button leftSection={<IconPrinter size={16} stroke={1.6} />} onClick={open}>
        {t('orders.print.print')}
      </Button>
      <OrdersPrintDialog opened={opened} onClose={close} orderIds={[orderId]} />
    </>
  );
}

function TrackingLinkButton({ orderId }: { orderId: number }) {
  const { t } = useTranslation();
  const [isCopying, setIsCopying] = useState(false);

  async function copy() {
    setIsCopying(true);
    try {
      const link = getOrderTrackingLink(orderId).then(({ tracking_url }) => toCrmWebUrl(tracking_url));
      if (await copyToClipboard(link)) showSuccessToast(t('orders.trackingLinkCopied'));
    } catch (error) {
      toastFailure(error);
    }
    setIsCopying(false);
  }

  return (
    <Button leftSection={<IconLink size={16} stroke={1.6} />} loading={isCopying} onClick={() => void copy()}>
      {t('orders.copyTrackingLink')}
    </Button>
  );
}

function PhoneSearchButton({ order }: { order: Order }) {
  const { t } = useTranslation();
  const [opened, { open, close }] = useDisclosure();
  return (
    <>
      <Button leftSection={<IconSearch size={16} stroke={1.6} />} onClick={open}>
        {t('opsQueue.instantSearch')}
      </Button>
      <PhoneSearchModal opened={opened} initialPhone={order.ship_phone} onClose={close} />
    </>
  );
}

function PriorOrdersButton({ orderId, opens }: { orderId: number; opens: boolean }) {
  const { t } = useTranslation();
  const [opened, { open, close }] = useDisclosure();
  const { data: duplicates } = useOrderDuplicates(orderId);
  const count = duplicates?.prior_orders.filter(({ id }) => id !== orderId).length ?? 0;
  const hasDuplicates = duplicates?.has_duplicates === true;

  const navigate = useNavigate();
  const { pathname, state } = useLocation();
  useEffect(() => {
    if (!opens || !hasDuplicates) return;
    open();
    // Removed from the router state, so that a reload doesn't open it again.
    navigate(pathname, { replace: true, state: { ...state, openDuplicatePanel: false } });
  }, [opens, hasDuplicates, open, navigate, pathname, state]);

  return (
    <>
      {count > 0 && (
        <Button
          variant="light"
          color="yellow"
          leftSection={<IconHistory size={16} stroke={1.6} />}
          onClick={open}
        >
          {t('opsQueue.priorOrdersButton', { count })}
        </Button>
      )}
      <PriorOrdersDrawer orderId={orderId} opened={opened} onClose={close} />
    </>
  );
}
