import { PasswordInput, TextInput } from '@mantine/core';
import type { CourierAdapter } from '../../../api/orders/shipments';

export type Credentials = Readonly<Record<string, string>>;

interface CredentialFieldsProps {
  fields: CourierAdapter['credential_fields'];
  value: Credentials;
  onChange: (value: Credentials) => void;
  /** Whether credentials are stored already, so that no field is required. */
  isStored?: boolean;
}

/** Fields for the credentials that a courier's API needs, as defined by its adapter. */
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

export const trimCredentials = (credentials: Credentials) =>
  Object.fromEntries(Object.entries(credentials).map(([key, text]) => [key, text.trim()]));

/** False if the adapter isn't loaded yet. */
export const areCredentialsFilled = (adapter: CourierAdapter | undefined, credentials: Credentials) =>
  adapter?.credential_fields.every(({ key, required }) => !required || credentials[key]?.trim()) ?? false;
