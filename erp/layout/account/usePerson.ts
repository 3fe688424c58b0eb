import { useQuery } from '@tanstack/react-query';
import { gatewayQueries } from '../../api/gateway';
import { useTranslation } from '../../frame/useTranslation';

/** Who is signed in, as far as it is known. */
export function usePerson() {
  const { t } = useTranslation();
  const { data, isPending } = useQuery({ ...gatewayQueries.me(), retry: false });
  const { full_name, email, phone, profile_picture } = data?.customer ?? {};
  const tenant = data?.entitlements[0];
  return {
    isPending,
    fields: { full_name: full_name ?? '', email: email ?? '', phone: phone ?? '' },
    name: full_name || email || t('common.user.guest'),
    picture: profile_picture,
    isOwner: data?.is_owner === true,
    tenant: tenant && (tenant.tenant_code || tenant.schema_name),
    module: tenant?.module_code,
  };
}
