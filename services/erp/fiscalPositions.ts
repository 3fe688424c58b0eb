import { type Store, table } from '../core/store';
import { taxCodes } from './taxCodes';

/** Replaces taxes and accounts in special cases, such as exports. */
export interface FiscalPosition {
  id: number;
  code: string;
  name: string;
  region_tag: string | null;
  tax_maps: { from_tax_code_id: number; to_tax_code_id: number }[];
  account_maps: { from_account_id: number; to_account_id: number }[];
}

export const fiscalPositions = table((books): FiscalPosition[] => {
  const codes = new Map(books.get(taxCodes).map(({ code, id }) => [code, id]));
  const [standard, exempt] = [codes.get('VAT15'), codes.get('VAT0')];
  if (!standard || !exempt) return [];
  const tax_maps = [{ from_tax_code_id: standard, to_tax_code_id: exempt }];
  return [
    {
      id: books.next('fiscal-position'),
      code: 'EXPORT',
      name: 'Export',
      region_tag: 'export',
      tax_maps,
      account_maps: [],
    },
  ];
});

/** The account that a fiscal position uses instead of the given one. */
export function mappedAccount(books: Store, positionId: number | null, accountId: number): number {
  const position = books.get(fiscalPositions).find(({ id }) => id === positionId);
  const map = position?.account_maps.find(({ from_account_id }) => from_account_id === accountId);
  return map?.to_account_id ?? accountId;
}
