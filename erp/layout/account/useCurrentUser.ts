import { useQuery } from '@tanstack/react-query';
import { localStore } from '../../../common/device/storage';
import { PERSON_KEYS } from '../../../common/session/personalKeys';
import { gatewayQueries, type Profile } from '../../api/administration/gateway';
import { pickTenantEntitlement } from '../../frame/session';
import { useTranslation } from '../../frame/useTranslation';

/** The email that was used to sign in, unless it was through the platform account. */
const typedEmail = () => /.+@.+/.exec(localStore.get(PERSON_KEYS.erp) ?? '')?.[0];

/** The current user, as far as known. */
export function useCurrentUser() {
  const { t } = useTranslation();
  const { data } = useQuery(gatewayQueries.me());
  const { full_name, email = typedEmail(), phone, profile_picture } = data?.customer ?? {};
  const tenant = pickTenantEntitlement(data?.entitlements) as Profile['entitlements'][number] | null;
  return {
    fields: { full_name: full_name ?? '', email: email ?? '', phone: phone ?? '' },
    name: full_name || email || t('common.user.guest'),
    picture: profile_picture,
    isOwner: data?.is_owner === true,
    tenant: tenant && (tenant.tenant_code || tenant.schema_name),
    module: tenant?.module_code,
  };
}
