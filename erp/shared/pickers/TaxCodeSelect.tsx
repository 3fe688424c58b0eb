import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../common/office/form/getChoices';
import { taxRatePercentText } from '../../api/books/rates';
import { type TaxCode, taxQueries } from '../../api/treasury/tax';
import { IdSelect, type IdSelectProps } from './IdSelect';

interface TaxCodeSelectProps extends IdSelectProps {
  taxType?: TaxCode['tax_type'];
  /** Excludes withholding tax codes. */
  isForBills?: boolean;
  /** Writes a code as "VAT15 — 15%" instead of "VAT15 (15%)". */
  isDashed?: boolean;
}

export function TaxCodeSelect({
  taxType,
  isForBills = false,
  isDashed = false,
  ...select
}: TaxCodeSelectProps) {
  const codes = useQuery(taxQueries.codes());
  const choices = (codes.data ?? [])
    .filter(
      ({ tax_type }) => (!taxType || tax_type === taxType) && !(isForBills && tax_type === 'withholding'),
    )
    .map(({ id, code, rate }) => {
      const percent = `${taxRatePercentText(rate)}%`;
      return { id, label: isDashed ? `${code} — ${percent}` : `${code} (${percent})` };
    });
  return <IdSelect {...select} {...getChoices(codes, select.error).field} choices={choices} />;
}
