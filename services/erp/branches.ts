import { table } from '../core/store';

export interface Branch {
  id: number;
  company_id: number;
  name: string;
  code: string;
  active: boolean;
}

/** Branches of all companies of a tenant. */
export const branches = table((tenant): Branch[] => {
  if (tenant.tenantId !== 1) return [];
  const branch = (company_id: number, code: string, name: string, active = true): Branch => ({
    id: tenant.next('branch'),
    company_id,
    code,
    name,
    active,
  });
  return [
    branch(1, 'MIR', 'Mirpur Shop'),
    branch(1, 'SHY', 'Shyamnagar Collection Point'),
    branch(1, 'UTT', 'Uttara Kiosk', false),
  ];
});
