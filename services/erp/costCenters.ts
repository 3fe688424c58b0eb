import { sampleTable } from '../core/store';

export interface CostCenter {
  id: number;
  code: string;
  name: string;
  note: string | null;
  active: boolean;
}

/** Cost centers of a company. Their ids are unique within the tenant. */
export const costCenters = sampleTable((books): CostCenter[] => {
  const center = (code: string, name: string, active = true): CostCenter => ({
    id: (books.platform ?? books).next('cost-center'),
    code,
    name,
    note: null,
    active,
  });
  return [center('SHOP', 'Mirpur shop'), center('ONLINE', 'Online sales'), center('FAIR', 'Fairs', false)];
});
