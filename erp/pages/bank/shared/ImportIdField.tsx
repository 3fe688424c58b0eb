import { SearchField } from '../../../../common/office/table/SearchField';

interface ImportIdFieldProps {
  value: number | null;
  onChange(id: number | null): void;
  placeholder?: string;
}

/** Filters a list by statement. Only accepts digits. */
export const ImportIdField = ({ value, onChange, ...field }: ImportIdFieldProps) => (
  <SearchField
    label="Import ID (optional)"
    inputMode="numeric"
    w={180}
    value={value === null ? '' : String(value)}
    onChange={(text) => onChange(Number(text.replace(/\D/g, '')) || null)}
    {...field}
  />
);
