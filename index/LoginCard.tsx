import IconBuildingStore from '@tabler/icons-react/icons/IconBuildingStore';
import IconLock from '@tabler/icons-react/icons/IconLock';
import IconLockOpen from '@tabler/icons-react/icons/IconLockOpen';
import IconMoon from '@tabler/icons-react/icons/IconMoon';
import IconSun from '@tabler/icons-react/icons/IconSun';
import type { ReactNode } from 'react';
import { BackLink, CodeField, Field, Link, PasswordField, Submit, Text, TextField } from './markup';

/** All panes of the login card; panes.ts shows one of them at a time. */
export const LoginCard = ({ mark }: { mark: ReactNode }) => (
  <main id="card" className="card" hidden>
    <div className="preferences">
      <button type="button" id="lang">
        <span id="langLabel">বাং</span>
      </button>
      <button type="button" id="theme" className="toggle">
        <span id="themeLabel" className="visuallyHidden">
          ☾
        </span>
        <IconMoon size={20} stroke={1.6} />
        <IconSun size={20} stroke={1.6} />
      </button>
      <button type="button" id="lock" className="toggle" hidden>
        <span id="lockLabel" className="visuallyHidden">
          🔓
        </span>
        <IconLockOpen size={20} stroke={1.6} />
        <IconLock size={20} stroke={1.6} />
      </button>
    </div>

    {mark}
    <h1>
      <Text of="welcome" />
    </h1>
    <p id="subtitle">
      <Text of="subtitle" />
    </p>

    <form id="entry">
      <TextField id="identifier" placeholder="identPh" autoComplete="username" />
      <Submit text="go" />
      <p className="links centered">
        <Text of="noAccount" />
        <Link text="createAcct" data-show="signup" />
      </p>
      <p id="backPortalLine" className="links centered" hidden>
        <Link text="backPortal" id="backPortal" />
      </p>
      <p className="links centered other">
        <Link text="biz" data-show="business">
          <IconBuildingStore size={20} stroke={1.6} />
        </Link>
      </p>
    </form>

    <form id="password" hidden>
      <p className="links centered identity">
        <b id="identity" />
        <Link text="change" data-show="entry" />
      </p>
      <PasswordField id="consumerPassword" placeholder="pwPh" autoComplete="current-password" />
      <p className="links">
        <RememberMe id="remember" />
        <Link text="forgot" id="forgot" />
      </p>
      <Submit text="signin" />
      <p className="links centered">
        <BackLink />
      </p>
    </form>

    <form id="signup" hidden>
      <Note of="signupNote" />
      <TextField id="signupPhone" type="tel" placeholder="phonePh" autoComplete="tel" />
      <Submit text="sendOtp" />
      <p className="links centered">
        <BackLink />
      </p>
    </form>

    <form id="otp" hidden>
      <p className="note" id="otpNote" />
      <TextField id="otpPhone" type="tel" placeholder="phonePh2" autoComplete="tel" />
      <CodeField id="otpCode" required={false} />
      <Submit id="otpButton" />
      <p className="links">
        <BackLink />
        <Link text="resend" id="otpResend" />
      </p>
    </form>

    <form id="setup" hidden>
      <Note of="setupNote" />
      <Field id="setupEmail" type="email" placeholder="emailPh" autoComplete="email" />
      <PasswordField id="setupPassword" placeholder="newPwPh" minLength={8} autoComplete="new-password" />
      <Submit text="add" />
      <p className="links">
        <BackLink />
        <Link text="notNow" id="notNow" />
      </p>
    </form>

    <form id="business" hidden>
      <Note of="bizNote" />
      <Field id="bizEmail" type="email" placeholder="emailPh" autoComplete="username" />
      <PasswordField id="bizPassword" placeholder="pwPh" autoComplete="current-password" />
      <p className="links">
        <RememberMe id="bizRemember" />
        <Link text="forgot" id="bizForgot" />
      </p>
      <Submit text="signin" />
      <p className="links">
        <BackLink />
        <Link text="newBiz" data-show="bizsignup" />
      </p>
    </form>

    <form id="bizmfa" hidden>
      <p className="note" id="mfaNote" />
      <CodeField id="mfaCode" />
      <Submit text="verify" />
      <p className="links">
        <BackLink />
        <Link id="mfaOther" />
      </p>
    </form>

    <form id="bizsignup" hidden>
      <Note of="bizSignupNote" />
      <TextField id="newName" placeholder="namePh" autoComplete="name" />
      <TextField id="newPhone" type="tel" placeholder="phonePh2" autoComplete="tel" />
      <TextField id="newBusiness" placeholder="bizNamePh" autoComplete="organization" />
      <Field id="newEmail" type="email" placeholder="emailPh" autoComplete="email" />
      <PasswordField id="newPassword" placeholder="newPw10Ph" minLength={10} autoComplete="new-password" />
      <fieldset>
        <legend>
          <Text of="forWhich" />
        </legend>
        <label>
          <input type="radio" name="product" defaultChecked />
          CRM
        </label>
        <label>
          <input id="forErp" type="radio" name="product" />
          ERP
        </label>
      </fieldset>
      <Submit text="createAcct" />
      <p className="links centered">
        <BackLink />
      </p>
    </form>

    <form id="bizotp" hidden>
      <p className="note" id="bizNote" />
      <CodeField id="bizCode" />
      <Submit text="verify" />
      <p className="links">
        <BackLink />
        <Link text="resend" id="bizResend" />
      </p>
    </form>

    <p id="message" role="alert" />
  </main>
);

const Note = (text: Parameters<typeof Text>[0]) => (
  <p className="note">
    <Text {...text} />
  </p>
);

const RememberMe = ({ id }: { id: string }) => (
  <label>
    <input id={id} type="checkbox" className="switch" />
    <Text of="rememberMe" />
  </label>
);
