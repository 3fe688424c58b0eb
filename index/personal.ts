import { localStore } from '../common/device/storage';
import { startLogin } from '../common/session/logins';
import { latinDigits } from '../common/values/latinDigits';
import { otpPhone, requestCode, startOtpPane, toOtpCodeStep, toOtpPhoneStep } from './otp';
import { byId, field, onClick } from './page';
import { onSubmit, paneParent, showPane } from './panes';
import { CUSTOMER_API, post } from './post';
import { LAST_ID_KEY, storeForNextSignIn } from './rememberMe';
import { setPortal } from './session';
import { goTo } from './splash';

/** Sign-in as a consumer, with a password or a code sent to the phone. A code also creates new accounts. */

interface CustomerAuthResponse {
  access_token: string;
  refresh_token?: string;
  customer?: { id?: number; phone?: string; email?: string | null };
}

let pendingIdentifier = '';
let pendingAccess = '';
/** The consumer for whom skipping the set-up of e-mail address and password is remembered. */
let setupWho = '';

const skippedKey = () => `brimvale.setup.skipped.${setupWho}`;

function afterCustomerAuth(answer: CustomerAuthResponse | null): void {
  if (!answer?.access_token) throw new Error();
  // Stored before the optional step, which may be left by closing the app.
  const { access_token: access, refresh_token: refresh } = answer;
  startLogin('customer', { access, refresh }, answer.customer?.phone);
  setPortal('customer');
  storeForNextSignIn(LAST_ID_KEY, pendingIdentifier);
  pendingAccess = access;

  const { customer } = answer;
  setupWho = String(customer?.id || customer?.phone || pendingIdentifier || otpPhone);
  const isAsked = customer && !customer.email && !(setupWho && localStore.get(skippedKey()));
  if (isAsked) showPane('setup');
  else goTo('customer');
}

export function startPersonalSignIn(): void {
  onClick('backPortal', () => {
    setPortal('customer');
    goTo('customer');
  });

  byId('entry').addEventListener('submit', (event) => {
    event.preventDefault();
    pendingIdentifier = latinDigits(field('identifier').value.trim());
    byId('identity').textContent = pendingIdentifier;
    field('consumerPassword').value = '';
    showPane('password');
  });

  onSubmit(
    'password',
    () =>
      post<CustomerAuthResponse>(`${CUSTOMER_API}/password/login/`, {
        identifier: pendingIdentifier,
        password: field('consumerPassword').value,
      }),
    afterCustomerAuth,
  );

  onClick('forgot', () => {
    paneParent.otp = 'password';
    toOtpPhoneStep(pendingIdentifier.includes('@') ? '' : pendingIdentifier);
  });

  startOtpPane(afterCustomerAuth);

  onSubmit(
    'signup',
    async () => {
      const phone = field('signupPhone').value.trim();
      await requestCode(phone);
      return phone;
    },
    (phone) => {
      paneParent.otp = 'signup';
      toOtpCodeStep(phone);
    },
  );

  onSubmit(
    'setup',
    () =>
      post(
        `${CUSTOMER_API}/password/set/`,
        { email: field('setupEmail').value.trim(), password: field('setupPassword').value },
        pendingAccess,
      ),
    () => goTo('customer'),
  );
  onClick('notNow', () => {
    if (setupWho) localStore.set(skippedKey(), '1');
    goTo('customer');
  });
}
