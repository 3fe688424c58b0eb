import type { ComponentProps } from 'react';
import { NumberField } from '../../common/office/NumberField';

interface DecimalInputProps extends Omit<ComponentProps<typeof NumberField>, 'onChange'> {
  onChange(event: { currentTarget: { value: string } }): void;
}

/** The number field for the booking of parcels, which reads events. */
export const DecimalInput = ({ onChange, ...field }: DecimalInputProps) => (
  <NumberField {...field} onChange={(value) => onChange({ currentTarget: { value } })} />
);
