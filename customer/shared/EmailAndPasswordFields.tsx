/*
 * Renders a controlled pair of inputs for choosing an email and a password. The parent holds both
 * values and the form around them; `required` and `minLength` only take effect when the browser
 * validates that form.
 */
import { PasswordInput, TextInput } from '@mantine/core';

/** Minimum length of a password. */
export const SHORTEST_PASSWORD = 8;

/**
 * The handlers get the new text, not the event, so a state setter can be passed directly.
 */
interface EmailAndPasswordFieldsProps {
  email: string;
  onEmail(email: string): void;
  password: string;
  onPassword(password: string): void;
}

/** Fields to set up the sign-in without a code. */
export const EmailAndPasswordFields = (props: EmailAndPasswordFieldsProps) => (
  <>
    <TextInput
      label="Email"
      placeholder="you@example.com"
      type="email"
      autoComplete="email"
      required
      withAsterisk={false}
      value={props.email}
      onChange={(event) => props.onEmail(event.currentTarget.value)}
      data-testid="set-password-email-input"
    />
    <PasswordInput
      label="Password"
      placeholder={`At least ${SHORTEST_PASSWORD} characters`}
      autoComplete="new-password"
      minLength={SHORTEST_PASSWORD}
      required
      withAsterisk={false}
      value={props.password}
      onChange={(event) => props.onPassword(event.currentTarget.value)}
      data-testid="set-password-input"
    />
  </>
);
