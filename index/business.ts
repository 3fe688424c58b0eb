import { asksToVerifyEmail } from '../common/accountFetch';
import { POST_LOGIN_KEY } from '../common/sharedKeys';
import { localStore, nativeStorage } from '../common/storage';
import { autoEnter, enterAccountHub, openHub } from './handoff';
import { fillText, onLanguage, setPlaceholder, text } from './language';
import { byId, field, onClick } from './page';
import { onResend, onSubmit, type PaneName, paneParent, showHint, showPane } from './panes';
import { ACCOUNT_API, post } from './post';
import { isRemembering, LAST_BIZ_KEY, rememberTyped } from './rememberMe';

/** Signing in with a platform account, whose login is a cookie that all products share. */

let preToken = '';
let usesBackupCode = false;
/** Whose address is to be proved with a code. */
let pendingBizEmail = '';
/** What that account was opened for, as long as the page knows it. */
let pendingProduct: string | undefined;
/** What the service said in place of "we sent a code". */
let signupDetail = '';

const typedEmail = (id: string) => field(id).value.trim().toLowerCase();
const postWithCookie = <Answer>(path: string, body: object) =>
  post<Answer>(`${ACCOUNT_API}/auth/${path}`, body, { withCredentials: true });

/** The account hub's launcher opens on the person's own products after a fresh sign-in. */
function afterBusinessAuth(): void {
  localStore.set(POST_LOGIN_KEY, '1');
  void autoEnter();
}

interface LoginAnswer {
  mfa_required?: boolean;
  pre_token?: string;
  /** Why the service lets nobody in before the address is proved. */
  unverified?: string;
}

function asUnverified(error: unknown): LoginAnswer {
  if (error instanceof Error && asksToVerifyEmail(error.message)) return { unverified: error.message };
  throw error;
}

export function startBusinessSignIn(): void {
  onSubmit(
    'business',
    () =>
      postWithCookie<LoginAnswer>('login', {
        email: typedEmail('bizEmail'),
        password: field('bizPassword').value,
        remember: isRemembering(),
      }).catch(asUnverified),
    (answer) => {
      if (answer?.unverified) {
        pendingBizEmail = typedEmail('bizEmail');
        pendingProduct = undefined;
        askMailedCode('business');
        return showHint(answer.unverified);
      }
      rememberTyped(LAST_BIZ_KEY, typedEmail('bizEmail'));
      if (!answer?.mfa_required) return afterBusinessAuth();
      preToken = answer.pre_token ?? '';
      askSecondFactor(false);
    },
  );

  onSubmit(
    'bizmfa',
    async () => {
      const code = field('mfaCode').value.trim().toLowerCase();
      // A wrong code is typed anew as a whole.
      field('mfaCode').value = '';
      await postWithCookie('mfa/verify', { pre_token: preToken, code });
    },
    afterBusinessAuth,
  );
  onClick('bizForgot', () => openHub('/forgot-password'));
  onClick('mfaOther', () => askSecondFactor(!usesBackupCode));
  onLanguage(paintSecondFactor);

  startSignUp();
}

function askSecondFactor(withBackupCode: boolean): void {
  usesBackupCode = withBackupCode;
  field('mfaCode').value = '';
  paintSecondFactor();
  showPane('bizmfa');
}

function paintSecondFactor(): void {
  const code = field('mfaCode');
  code.classList.toggle('code', !usesBackupCode);
  code.inputMode = usesBackupCode ? 'text' : 'numeric';
  code.maxLength = usesBackupCode ? 10 : 6;
  setPlaceholder(code, usesBackupCode ? 'mfaBackupPh' : 'codePh');
  byId('mfaNote').textContent = text(usesBackupCode ? 'mfaBackupNote' : 'mfaNote');
  byId('mfaOther').textContent = text(usesBackupCode ? 'mfaUseApp' : 'mfaUseBackup');
}

/** `parent` is the pane that "Back" leads to. */
function askMailedCode(parent: PaneName, detail = ''): void {
  signupDetail = detail;
  paneParent.bizotp = parent;
  field('bizCode').value = '';
  paintCodeNote();
  showPane('bizotp');
}

function startSignUp(): void {
  onSubmit(
    'bizsignup',
    () => {
      pendingBizEmail = typedEmail('newEmail');
      pendingProduct = field('forErp').checked ? 'erp' : 'crm';
      return post<{ verification_email_sent?: boolean; detail?: string }>(`${ACCOUNT_API}/auth/signup`, {
        email: pendingBizEmail,
        password: field('newPassword').value,
        full_name: field('newName').value.trim(),
        phone: field('newPhone').value.trim(),
        business_name: field('newBusiness').value.trim(),
        product: pendingProduct,
      });
    },
    (answer) => askMailedCode('bizsignup', answer?.verification_email_sent ? '' : answer?.detail),
  );

  onSubmit(
    'bizotp',
    () =>
      postWithCookie<{ product?: string | null }>('verify-otp', {
        email: pendingBizEmail,
        otp: field('bizCode').value.trim(),
      }),
    (answer) => {
      nativeStorage.set(LAST_BIZ_KEY, pendingBizEmail);
      if (!answer?.product) return afterBusinessAuth();
      // The account was opened for this product, and has no workspace in it yet.
      localStore.set(POST_LOGIN_KEY, '1');
      enterAccountHub(`/products/${answer.product}?setup=1`);
    },
  );
  onResend('bizotp', 'bizResend', () =>
    post(`${ACCOUNT_API}/auth/resend-verification`, { email: pendingBizEmail, product: pendingProduct }),
  );
  onLanguage(paintCodeNote);
}

function paintCodeNote(): void {
  if (signupDetail) byId('bizNote').textContent = signupDetail;
  else fillText(byId('bizNote'), 'bizOtpNote', pendingBizEmail);
}
