import { PasswordInput, TextInput } from '@mantine/core';
import type { CourierAdapter } from '../../../api/orders/shipments';

export type Credentials = Readonly<Record<string, string>>;

interface CredentialFieldsProps {
  fields: CourierAdapter['credential_fields'];
  value: Credentials;
  onChange: (value: Credentials) => void;
  /** When they are stored already, none has to be filled. */
  isStored?: boolean;
}

/** What a courier wants to know of its customer; the courier names the fields. */
export const CredentialFields = ({ fields, value, onChange, isStored = false }: CredentialFieldsProps) =>
  fields.map(({ key, label, required, secret }) => {
    const Field = secret ? PasswordInput : TextInput;
    return (
      <Field
        key={key}
        label={label}
        required={required && !isStored}
        autoComplete={secret ? 'new-password' : 'off'}
        value={value[key] ?? ''}
        onChange={(event) => onChange({ ...value, [key]: event.currentTarget.value })}
      />
    );
  });

export const trimmed = (credentials: Credentials) =>
  Object.fromEntries(Object.entries(credentials).map(([key, text]) => [key, text.trim()]));

/** Without any fields the adapter is not known yet, so they don't count as filled. */
export const isFilled = (adapter: CourierAdapter | undefined, credentials: Credentials) =>
  adapter?.credential_fields.every(({ key, required }) => !required || credentials[key]?.trim()) ?? false;
