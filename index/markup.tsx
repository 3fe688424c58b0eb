import IconEye from '@tabler/icons-react/icons/IconEye';
import IconEyeOff from '@tabler/icons-react/icons/IconEyeOff';
import type { ComponentProps } from 'react';
import type { PaneName } from './panes';
import { TEXTS_BY_LANGUAGE, type TextKey } from './strings';

/**
 * Building blocks of the login card. Texts keep their key, so that the page can change its language; the markup
 * contains the English ones in case the main script fails.
 */

export const Text = ({ of: key }: { of: TextKey }) => (
  <span data-text={key}>{TEXTS_BY_LANGUAGE.en[key]}</span>
);

interface FieldProps extends ComponentProps<'input'> {
  placeholder: TextKey;
}

export const Field = ({ placeholder, className = '', ...input }: FieldProps) => (
  <input
    required
    {...input}
    className={`field ${className}`}
    data-placeholder={placeholder}
    placeholder={TEXTS_BY_LANGUAGE.en[placeholder]}
  />
);

/** Requires a text that is not blank. */
export const TextField = (field: FieldProps) => <Field pattern=".*\S.*" {...field} />;

export const CodeField = (field: Omit<FieldProps, 'placeholder'>) => (
  <Field
    className="code"
    placeholder="codePh"
    inputMode="numeric"
    maxLength={6}
    autoComplete="one-time-code"
    {...field}
  />
);

/** With a button that shows the password in plain text. */
export const PasswordField = (field: FieldProps) => (
  <div className="secret">
    <Field type="password" {...field} />
    <button type="button" className="reveal toggle" aria-pressed="false">
      <span className="visuallyHidden">👁</span>
      <IconEye size={20} stroke={1.6} />
      <IconEyeOff size={20} stroke={1.6} />
    </button>
  </div>
);

interface ButtonProps extends ComponentProps<'button'> {
  text?: TextKey;
}

export const Submit = ({ text, ...button }: ButtonProps) => (
  <button type="submit" className="primary" {...button}>
    {text && <Text of={text} />}
  </button>
);

interface LinkProps extends ButtonProps {
  /** The pane to open. */
  'data-show'?: PaneName;
}

export const Link = ({ text, children, ...button }: LinkProps) => (
  <button type="button" {...button}>
    {children}
    {text && <Text of={text} />}
  </button>
);

export const BackLink = () => (
  <button type="button" data-back>
    <Text of="back" />
  </button>
);
