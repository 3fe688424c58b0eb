import IconPackage from '@tabler/icons-react/icons/IconPackage';
import { useCallback, useEffect } from 'react';
import { failureText } from '../../../common/failures/failureText';
import { useInfiniteScroll } from '../../../common/loading/useInfiniteScroll';
import { ApiError } from '../../../common/office/calls/ApiError';
import { getPublicTracking, type TrackedOrder } from '../../api/stock/publicPages';
import { PublicAlert } from '../../shared/public/PublicAlert';
import notice from '../../shared/public/public.module.css';
import { fillPlaceholders, getTexts } from '../../shared/public/texts';
import { useFetch } from '../../shared/public/useFetch';
import { DownloadAppBanner } from './DownloadAppBanner';
import { OrderPanel } from './OrderPanel';
import classes from './track.module.css';

/** Public page on which customers track their orders and parcels, by a link from the merchant. */
export function PublicTrackingPage({ token }: { token: string }) {
  const orderId = Number(new URLSearchParams(location.search).get('order')) || null;
  const load = useCallback(() => getPublicTracking(token, orderId), [token, orderId]);
  const { data, error, isLoading, retry } = useFetch(load);
  const { publicTracking: texts } = getTexts();

  useEffect(() => {
    document.title = [texts.title, data?.company_name].filter(Boolean).join(' · ');
  }, [texts, data]);

  if (isLoading) return <p className={notice.waiting}>{texts.loading}</p>;
  if (!data) {
    // Only an error from the service itself means that the link is invalid.
    const isAnswered = !error || (error instanceof ApiError && error.isExplained);
    return (
      <main className={notice.notice}>
        {isAnswered ? (
          <PublicAlert title={texts.notFoundTitle}>{texts.notFoundMessage}</PublicAlert>
        ) : (
          <PublicAlert onRetry={retry}>{failureText(error)}</PublicAlert>
        )}
      </main>
    );
  }
  const { contact, orders, company_name } = data;
  return (
    <main className={classes.page}>
      <header>
        {company_name && (
          <p className={classes.shop}>
            <bdi>{company_name}</bdi>
          </p>
        )}
        <h1>{texts.title}</h1>
        <p className={classes.name}>
          <bdi>{contact.full_name}</bdi>
        </p>
        {contact.primary_phone_masked && (
          <p className={classes.muted}>
            <bdi>{fillPlaceholders(texts.phoneMasked, { phone: ltr(contact.primary_phone_masked) })}</bdi>
          </p>
        )}
      </header>
      <DownloadAppBanner />
      {orders.length === 0 && (
        <p className={classes.none}>
          <IconPackage size={20} stroke={1.6} aria-hidden />
          {texts.noOrders}
        </p>
      )}
      <Orders orders={orders} />
    </main>
  );
}

/** Rendered in steps while scrolling, as some customers have hundreds of orders. */
function Orders({ orders }: { orders: readonly TrackedOrder[] }) {
  const { shown, end } = useInfiniteScroll(orders.length);
  return (
    <>
      {orders.slice(0, shown).map((order) => (
        <OrderPanel key={order.id} order={order} />
      ))}
      {end && <div ref={end} />}
    </>
  );
}

/** Isolates left-to-right text within a sentence in another direction. */
const ltr = (text: string) => `\u2066${text}\u2069`;
