import { asksToVerifyEmail } from '../common/session/accountFetch';
import { enterSignedIn, openHub } from './handoff';
import { onLanguage, setPlaceholder, text } from './language';
import { askMailedCode } from './mailedCode';
import { byId, field, onClick } from './page';
import { onSubmit, showHint, showPane } from './panes';
import { type LoginAnswer, postToAccount, signIn } from './post';
import { LAST_BIZ_KEY, rememberTyped } from './rememberMe';

/** Signing in with a platform account, whose login is a cookie that all products share. */

let preToken = '';
let usesBackupCode = false;

/** Why the service lets nobody in before the address is proved. */
interface Unverified {
  unverified: string;
}

function asUnverified(error: unknown): Unverified {
  if (error instanceof Error && asksToVerifyEmail(error.message)) return { unverified: error.message };
  throw error;
}

export function startBusinessSignIn(): void {
  const typed = () => ({
    email: field('bizEmail').value.trim().toLowerCase(),
    password: field('bizPassword').value,
  });
  onSubmit<LoginAnswer | Unverified | null>(
    'business',
    () => signIn(typed()).catch(asUnverified),
    (answer) => {
      if (answer && 'unverified' in answer) {
        askMailedCode(typed(), 'business');
        return showHint(answer.unverified);
      }
      rememberTyped(LAST_BIZ_KEY, typed().email);
      if (!answer?.mfa_required) return enterSignedIn();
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
      await postToAccount('/auth/mfa/verify', { pre_token: preToken, code });
    },
    enterSignedIn,
  );
  onClick('bizForgot', () => openHub('/forgot-password'));
  onClick('mfaOther', () => askSecondFactor(!usesBackupCode));
  onLanguage(paintSecondFactor);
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
