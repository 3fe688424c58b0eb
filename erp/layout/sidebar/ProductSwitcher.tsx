import { ActionIcon, Loader, Menu, Tooltip } from '@mantine/core';
import IconArrowsExchange from '@tabler/icons-react/icons/IconArrowsExchange';
import IconBuildingStore from '@tabler/icons-react/icons/IconBuildingStore';
import IconShoppingBag from '@tabler/icons-react/icons/IconShoppingBag';
import { useQuery } from '@tanstack/react-query';
import { isNativePlatform } from '../../../common/device/bridge';
import { ApiError } from '../../../common/office/calls/ApiError';
import { useChange } from '../../../common/office/calls/useChange';
import { toastFailure } from '../../../common/office/toasts';
import { PORTAL_PAGES, toShellHandoffUrl } from '../../../common/session/handoff';
import { accountChanges, accountQueries, type CrmBusiness } from '../../api/administration/account';
import { ACCOUNT_BASE } from '../../frame/addresses';
import { readClaims, useSession } from '../../frame/session';
import classes from './Sidebar.module.css';

const openProduct = (page: 'crm' | 'customer') => ({
  onDone: ({ redirect_url }: { redirect_url: string }) =>
    window.location.assign(toShellHandoffUrl(redirect_url, PORTAL_PAGES[page])),
  onFailure: toastFailure,
});

/** Links to the platform's other products that the user's account has access to, or could have. */
export function ProductSwitcher() {
  const hasAccount = useSession(({ token }) => Boolean(readClaims(token).brimvale_account_id));
  const { data, error } = useQuery({ ...accountQueries.linkSuggestions(), enabled: hasAccount });
  const toCrm = useChange(accountChanges.switchToCrm, openProduct('crm'));
  const toCustomer = useChange(accountChanges.switchToCustomer, openProduct('customer'));
  const isLeaving = toCrm.isPending || toCustomer.isPending;

  const isOffered = (product: 'crm' | 'customer') =>
    !data?.hidden_products?.includes(product) &&
    Boolean(data?.[product]?.linked || data?.[product]?.suggestion);
  const hub = isNativePlatform() ? PORTAL_PAGES.account : ACCOUNT_BASE;
  const isSignedOut = !hasAccount || (error instanceof ApiError && error.status === 401);
  const businesses = data?.crm?.linked ? (data.crm.links ?? []) : [];
  const crmButton = (
    <ActionIcon
      aria-label="Switch to Brimvale CRM"
      title="Brimvale CRM"
      disabled={isLeaving}
      onClick={
        businesses.length > 1
          ? undefined
          : () =>
              toCrm.press({
                isLinked: data?.crm?.linked === true,
                tenantId: data?.crm?.linked ? undefined : data?.crm?.suggestion?.tenant_id,
              })
      }
    >
      <IconBuildingStore size={18} stroke={1.6} />
    </ActionIcon>
  );

  return (
    <div className={classes.products}>
      <Tooltip label="My Apps (Brimvale Account)" position="right">
        <ActionIcon component="a" href={isSignedOut ? `${ACCOUNT_BASE}/login` : hub} aria-label="My Apps">
          <IconArrowsExchange size={18} stroke={1.6} />
        </ActionIcon>
      </Tooltip>
      {isOffered('crm') &&
        (businesses.length > 1 ? (
          <Menu position="bottom-start">
            <Menu.Target>{crmButton}</Menu.Target>
            <Menu.Dropdown>
              {businesses.map((business) => (
                <Menu.Item
                  key={business.tenant_id}
                  onClick={() => toCrm.press({ isLinked: true, tenantId: business.tenant_id })}
                >
                  <bdi>{businessName(business)}</bdi>
                </Menu.Item>
              ))}
            </Menu.Dropdown>
          </Menu>
        ) : (
          crmButton
        ))}
      {isOffered('customer') && (
        <ActionIcon
          aria-label="Switch to Brimvale Consumer"
          title="Brimvale Consumer"
          disabled={isLeaving}
          // If the consumer profile is only suggested, it has to be linked in the account hub.
          onClick={() => (data?.customer?.linked ? toCustomer.press() : window.location.assign(hub))}
        >
          <IconShoppingBag size={18} stroke={1.6} />
        </ActionIcon>
      )}
      {isLeaving && <Loader size="xs" />}
    </div>
  );
}

const businessName = ({ company_name, tenant_code, tenant_id }: CrmBusiness) =>
  [company_name, tenant_code].filter(Boolean).join(' · ') || `#${tenant_id}`;
