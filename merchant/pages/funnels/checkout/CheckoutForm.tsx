import IconMap from '@tabler/icons-react/icons/IconMap';
import IconMapPin from '@tabler/icons-react/icons/IconMapPin';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import IconShoppingBag from '@tabler/icons-react/icons/IconShoppingBag';
import IconUser from '@tabler/icons-react/icons/IconUser';
import { type FormEvent, useEffect, useRef, useState } from 'react';
import { failureText } from '../../../../common/failures/failureText';
import { funnelContentOrNull, funnelPage } from '../../../api/stock/funnelPages';
import {
  captureFunnelLead,
  checkoutFunnel,
  getCheckoutDeviceId,
  type PublicFunnel,
} from '../../../api/stock/publicPages';
import { PublicAlert } from '../../../shared/public/PublicAlert';
import { getTexts } from '../../../shared/public/texts';
import { CheckoutField } from './CheckoutField';
import classes from './checkout.module.css';
import { createLeadCapture } from './leadCapture';
import { isWholeNumber, Quantity } from './Quantity';
import { type CheckoutFields, placeOrderOnce, type Visit } from './visit';

interface CheckoutFormProps {
  slug: string;
  funnel: PublicFunnel;
  headline: string;
  visit: Visit;
  onType: (changes: Partial<CheckoutFields>) => void;
  onChange: (changes: Partial<Visit>) => void;
}

const REQUIRED = ['name', 'phone', 'address'] as const;

export function CheckoutForm({ slug, funnel, headline, visit, onType, onChange }: CheckoutFormProps) {
  const { checkout, common } = getTexts();
  const { typed } = visit;
  const [deviceId] = useState(getCheckoutDeviceId);
  // A new object for each attempt, so that the same message is scrolled into view again.
  const [failure, setFailure] = useState({ text: '' });
  const error = failure.text;
  const showFailure = (text: string) => setFailure({ text });
  const [isSending, setIsSending] = useState(false);
  // Checked synchronously: the button is only disabled after the next render.
  const isBusy = useRef(false);
  const form = useRef<HTMLFormElement>(null);
  const alert = useRef<HTMLDivElement>(null);

  const [capture] = useState(() =>
    createLeadCapture((visitor) => captureFunnelLead(slug, { ...visitor, device_id: deviceId })),
  );
  const { name, phone, address } = typed;
  useEffect(() => {
    capture({ name, phone, address });
    return () => capture(null);
  }, [capture, name, phone, address]);

  // Scrolls to the message, and focuses the first empty field.
  useEffect(() => {
    if (!failure.text) return;
    form.current?.querySelector<HTMLElement>('[aria-invalid="true"]')?.focus({ preventScroll: true });
    alert.current?.scrollIntoView({ block: 'start' });
  }, [failure]);

  const field = (of: Exclude<keyof CheckoutFields, 'qty'>) => ({
    name: of,
    value: typed[of],
    isInvalid: error === checkout.requiredFields && REQUIRED.some((one) => one === of) && !typed[of].trim(),
    onChange: (text: string) => onType({ [of]: text }),
  });

  async function submit(event: FormEvent) {
    event.preventDefault();
    if (isBusy.current) return;
    showFailure('');
    if (REQUIRED.some((one) => !typed[one].trim())) return showFailure(checkout.requiredFields);
    if (!isWholeNumber(typed.qty)) return showFailure(common.wholeNumber);
    if (!funnel.product_id) return showFailure(checkout.missingProduct);
    isBusy.current = true;
    setIsSending(true);
    const district = typed.district.trim();
    const order = {
      name: name.trim(),
      phone: phone.trim(),
      address: address.trim(),
      ...(district && { district }),
      qty: Number(typed.qty) || 1,
      device_id: deviceId,
    };
    try {
      await placeOrderOnce(order, visit, onChange, (key) => checkoutFunnel(slug, order, key));
    } catch (reason) {
      showFailure(failureText(reason));
    }
    isBusy.current = false;
    setIsSending(false);
  }

  return (
    <main className={classes.page}>
      <header className={classes.head}>
        <p className={classes.shop}>
          <span className={classes.bag}>
            <IconShoppingBag size={26} stroke={1.6} aria-hidden />
          </span>
          {funnel.company_name && <bdi>{funnel.company_name}</bdi>}
        </p>
        <h1>
          <bdi>{headline}</bdi>
        </h1>
        <p className={classes.subtitle}>
          <bdi>{funnel.name_bn}</bdi>
        </p>
      </header>
      {/* Replaces the browser's validation messages, which would be in the browser's language. */}
      <form ref={form} noValidate className={classes.form} onSubmit={submit}>
        {error && (
          <PublicAlert ref={alert} title={common.error}>
            {error}
          </PublicAlert>
        )}
        <CheckoutField
          {...field('name')}
          label={checkout.name}
          Icon={IconUser}
          autoComplete="name"
          required
        />
        <CheckoutField
          {...field('phone')}
          label={checkout.phone}
          Icon={IconPhone}
          type="tel"
          autoComplete="tel"
          required
        />
        <CheckoutField
          {...field('address')}
          label={checkout.address}
          Icon={IconMapPin}
          autoComplete="street-address"
          lines={2}
          required
        />
        <CheckoutField {...field('district')} label={checkout.district} Icon={IconMap} />
        <Quantity label={checkout.qty} value={typed.qty} onChange={(qty) => onType({ qty })} />
        <div className={classes.foot}>
          <button type="submit" disabled={isSending} aria-busy={isSending}>
            {isSending && <span className={classes.wheel} />}
            <bdi>{funnelContentOrNull(funnelPage(funnel.pages, 'checkout'), 'cta') ?? checkout.submit}</bdi>
          </button>
        </div>
      </form>
    </main>
  );
}
