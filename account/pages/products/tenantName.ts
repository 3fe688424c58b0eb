import type { CrmTenantLink } from '../../frame/accountRecord';

/** A workspace's code, or its id if it has none, to tell workspaces with the same name apart. */
export function tenantSuffix({ company_name, tenant_code, tenant_id }: CrmTenantLink): string {
  if (tenant_code) return ` · ${tenant_code}`;
  return company_name ? ` · #${tenant_id}` : '';
}
