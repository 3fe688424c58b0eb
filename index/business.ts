import { asksToVerifyEmail } from '../common/session/accountFetch';
import { openAfterSignIn, openHub } from './handoff';
import { onLanguageChange, setPlaceholder, text } from './language';
import { showMailedCodePane } from './mailedCode';
import { byId, field, onClick } from './page';
import { onSubmit, showHint, showPane } from './panes';
import { type LoginAnswer, postToAccount, signIn } from './post';
import { LAST_BIZ_KEY, storeForNextSignIn } from './rememberMe';

/** Sign-in with a platform account, whose cookie is shared by all products. */

let preToken = '';
let usesBackupCode = false;

/** The service's message if the e-mail address has to be verified first. */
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
        showMailedCodePane(typed(), 'business');
        return showHint(answer.unverified);
      }
      storeForNextSignIn(LAST_BIZ_KEY, typed().email);
      if (!answer?.mfa_required) return openAfterSignIn();
      preToken = answer.pre_token ?? '';
      askSecondFactor(false);
    },
  );

  onSubmit(
    'bizmfa',
    async () => {
      const code = field('mfaCode').value.trim().toLowerCase();
      // Cleared, since a wrong code has to be typed again.
      field('mfaCode').value = '';
      await postToAccount('/auth/mfa/verify', { pre_token: preToken, code });
    },
    openAfterSignIn,
  );
  onClick('bizForgot', () => openHub('/forgot-password'));
  onClick('mfaOther', () => askSecondFactor(!usesBackupCode));
  onLanguageChange(paintSecondFactor);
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
