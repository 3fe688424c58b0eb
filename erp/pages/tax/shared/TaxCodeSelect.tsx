import { useQuery } from '@tanstack/react-query';
import { taxRatePercentText } from '../../../api/rates';
import { type TaxCode, taxQueries } from '../../../api/tax';
import { IdSelect, type IdSelectProps } from '../../../shared/pickers/IdSelect';
import { pickerState } from '../../../shared/pickers/pickerState';

interface TaxCodeSelectProps extends IdSelectProps {
  taxType?: TaxCode['tax_type'];
}

export function TaxCodeSelect({ taxType, ...select }: TaxCodeSelectProps) {
  const codes = useQuery(taxQueries.codes());
  const choices = (codes.data ?? [])
    .filter(({ tax_type }) => !taxType || tax_type === taxType)
    .map(({ id, code, rate }) => ({ id, label: `${code} — ${taxRatePercentText(rate)}%` }));
  return <IdSelect {...pickerState(codes)} {...select} choices={choices} />;
}
