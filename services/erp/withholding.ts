import { table } from '../core/store';
import type { Day } from './days';
import type { Money } from './money';

/** Papers for suppliers that tell how much tax was kept back from their money. */
export interface WithholdingCertificate {
  id: number;
  cert_type: 'vds' | 'tds';
  cert_no: string;
  cert_date: Day;
  party_id: number;
  tax_code_id: number | null;
  base_amount: Money;
  tax_amount: Money;
  source_type: string;
  source_id: number;
}

export const withholdingCertificates = table((): WithholdingCertificate[] => []);
