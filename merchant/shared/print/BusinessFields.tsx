import { TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { BrandInfo } from '../../api/print/printTemplates';
import type { TextKey } from '../../frame/textKey';
import { BUSINESS_DETAILS } from './engine/business';

interface BusinessFieldsProps<Name extends keyof BrandInfo> {
  /** The labels of the editable details. Details without a label have no field. */
  labels: Readonly<Record<Name, TextKey>>;
  values: Partial<BrandInfo>;
  /** Shown in empty fields. */
  placeholders?: Partial<BrandInfo>;
  errorOf?(name: Name): string | undefined;
  onChange(changes: Partial<BrandInfo>): void;
}

export function BusinessFields<Name extends keyof BrandInfo>({
  labels,
  values,
  placeholders,
  errorOf,
  onChange,
}: BusinessFieldsProps<Name>) {
  const { t } = useTranslation();
  return (Object.entries(labels) as [Name, TextKey][]).map(([name, label]) => (
    <TextInput
      dir="auto"
      key={name}
      type={BUSINESS_DETAILS[name]}
      label={t(label)}
      placeholder={placeholders?.[name]}
      value={values[name] ?? ''}
      error={errorOf?.(name)}
      onChange={(event) => onChange({ [name]: event.currentTarget.value })}
    />
  ));
}
