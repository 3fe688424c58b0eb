import { fillText, onLanguageChange, text } from './language';
import { byId, field } from './page';
import { onResend, onSubmit, showPane } from './panes';
import { CUSTOMER_API, post } from './post';

/** The pane that asks for a phone number, then for the code sent to it. */

/** The number that the code was sent to; empty while the pane asks for the number. */
export let otpPhone = '';

export const requestCode = (phone: string) => post(`${CUSTOMER_API}/otp/request/`, { phone });

function paintStep(): void {
  for (const id of ['otpNote', 'otpCode', 'otpResend']) byId(id).hidden = !otpPhone;
  byId('otpButton').textContent = text(otpPhone ? 'verify' : 'sendOtp');
  if (otpPhone) fillText(byId('otpNote'), 'otpNote', otpPhone);
}

function toStep(codeSentTo: string, phone: string): void {
  otpPhone = codeSentTo;
  field('otpPhone').value = phone;
  field('otpPhone').readOnly = otpPhone !== '';
  field('otpCode').value = '';
  field('otpCode').required = otpPhone !== '';
  paintStep();
  showPane('otp');
}

export const toOtpPhoneStep = (phone: string) => toStep('', phone);
export const toOtpCodeStep = (phone: string) => toStep(phone, phone);

export function startOtpPane<Answer>(accept: (answer: Answer | null) => void): void {
  onLanguageChange(paintStep);

  onSubmit(
    'otp',
    async () => {
      if (otpPhone) {
        const otp = field('otpCode').value.trim();
        const answer = await post<Answer>(`${CUSTOMER_API}/otp/verify/`, { phone: otpPhone, otp });
        return () => accept(answer);
      }
      const phone = field('otpPhone').value.trim();
      await requestCode(phone);
      return () => toOtpCodeStep(phone);
    },
    (proceed) => proceed(),
  );

  onResend('otp', 'otpResend', () => requestCode(otpPhone));
}
