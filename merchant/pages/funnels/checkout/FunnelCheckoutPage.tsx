import IconCheck from '@tabler/icons-react/icons/IconCheck';
import { useCallback, useEffect, useRef, useState } from 'react';
import { failureText } from '../../../../common/failures/failureText';
import { ApiError } from '../../../../common/office/calls/ApiError';
import { funnelContentOrNull, funnelPage } from '../../../api/stock/funnelPages';
import { type FunnelOrder, getPublicFunnel, type PublicFunnel } from '../../../api/stock/publicPages';
import { PublicAlert } from '../../../shared/public/PublicAlert';
import notice from '../../../shared/public/public.module.css';
import { getTexts } from '../../../shared/public/texts';
import { useFetch } from '../../../shared/public/useFetch';
import { CheckoutForm } from './CheckoutForm';
import classes from './checkout.module.css';
import { readVisit, saveVisit, type Visit } from './visit';

/** Public order page of a merchant for one product. */
export function FunnelCheckoutPage({ slug }: { slug: string }) {
  const { data, error, isLoading, retry } = useFetch(useCallback(() => getPublicFunnel(slug), [slug]));
  const { checkout } = getTexts();
  if (isLoading) return <p className={notice.waiting}>{checkout.loading}</p>;
  if (!data) {
    const isAnswered = !error || (error instanceof ApiError && error.isExplained);
    return (
      <main className={notice.notice}>
        {isAnswered ? (
          <PublicAlert title={checkout.notFound}>{failureText(error, checkout.notFound)}</PublicAlert>
        ) : (
          <PublicAlert onRetry={retry}>{failureText(error)}</PublicAlert>
        )}
      </main>
    );
  }
  return <Checkout slug={slug} funnel={data} />;
}

function Checkout({ slug, funnel }: { slug: string; funnel: PublicFunnel }) {
  const [visit, setVisit] = useState(readVisit);
  const { checkout } = getTexts();
  const { name_bn, pages, company_name } = funnel;
  const headline =
    funnelContentOrNull(funnelPage(pages, 'landing'), 'headline') || name_bn || checkout.fallbackHeadline;

  useEffect(() => {
    document.title = [headline, company_name].filter(Boolean).join(' · ');
  }, [headline, company_name]);

  /** Stored synchronously: the page may be closed before the next render. */
  const latestVisit = useRef(visit);
  function change(changes: Partial<Visit>) {
    latestVisit.current = { ...latestVisit.current, ...changes };
    saveVisit(latestVisit.current);
    setVisit(latestVisit.current);
  }

  if (visit.order) {
    return <OrderReceived order={visit.order} isOlder={visit.isOlder} company={company_name} />;
  }
  return (
    <CheckoutForm
      slug={slug}
      funnel={funnel}
      headline={headline}
      visit={visit}
      onType={(changes) => change({ typed: { ...latestVisit.current.typed, ...changes } })}
      onChange={change}
    />
  );
}

const focus = (element: HTMLElement | null) => element?.focus();

interface OrderReceivedProps {
  order: FunnelOrder;
  /** Whether later corrections may be missing in it. */
  isOlder: boolean | undefined;
  company: string | undefined;
}

/** Customers take screenshots of this page, so it highlights the order number. */
function OrderReceived({ order, isOlder, company }: OrderReceivedProps) {
  const { checkout } = getTexts();
  return (
    <main className={classes.received}>
      <span className={classes.tick}>
        <IconCheck size={44} stroke={2} aria-hidden />
      </span>
      <h1 ref={focus} tabIndex={-1}>
        {checkout.successTitle}
      </h1>
      <p>{checkout.successBody}</p>
      <div className={classes.order}>
        {company && <p dir="auto">{company}</p>}
        <p className={classes.number}>
          {checkout.orderLabel}: <bdi dir="ltr">{order.invoice_no || `#${order.id}`}</bdi>
        </p>
        <p>
          {checkout.orderStatus}: <bdi>{order.status_code}</bdi>
        </p>
      </div>
      {isOlder && <p className={classes.older}>{checkout.mayBeOlder}</p>}
    </main>
  );
}
