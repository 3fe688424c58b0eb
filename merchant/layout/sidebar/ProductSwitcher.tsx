/*
 * Shows icon buttons that lead from the CRM to the account hub and to the other products. One
 * query tells which products are linked, suggested or hidden. Pressing a product runs
 * `productSwitchChange`, whose answer holds the address to go to; meanwhile the product buttons
 * are disabled and a loader is shown.
 */
import { ActionIcon, Loader, Tooltip } from '@mantine/core';
import IconArrowsExchange from '@tabler/icons-react/icons/IconArrowsExchange';
import IconBuildingStore from '@tabler/icons-react/icons/IconBuildingStore';
import IconShoppingBag from '@tabler/icons-react/icons/IconShoppingBag';
import { useQuery } from '@tanstack/react-query';
import { isNativePlatform } from '../../../common/device/bridge';
import { useChange } from '../../../common/office/calls/useChange';
import { toastFailure } from '../../../common/office/toasts';
import { PORTAL_PAGES, toShellHandoffUrl } from '../../../common/session/handoff';
import { linkSuggestionsQuery, productSwitchChange } from '../../api/account';
import { ACCOUNT_BASE } from '../../frame/addresses';
import classes from './SidebarNav.module.css';

/** The other products that are linked to the user's account, or can be. */
export function ProductSwitcher({ vertical = false }: { vertical?: boolean }) {
  // Until the data arrives no product is offered, but the account hub link is there from the
  // start.
  const { data, isError } = useQuery(linkSuggestionsQuery());
  // Success leaves the page for the address in the answer, combined with the portal page of the
  // pressed product. A failure only shows a toast, so the user can press again.
  const leave = useChange(productSwitchChange, {
    onDone: ({ redirect_url }, { product }) =>
      window.location.assign(toShellHandoffUrl(redirect_url, PORTAL_PAGES[product])),
    onFailure: toastFailure,
  });

  // Being hidden outweighs a link. For example, a product with `linked: false` and a suggestion is
  // offered, but not if `hidden_products` lists it.
  const isOffered = (product: 'erp' | 'customer') => {
    const link = data?.[product];
    return !data?.hidden_products?.includes(product) && Boolean(link?.linked || link?.suggestion);
  };
  // If the request fails, the user is probably no longer signed in there.
  const accountHub = isNativePlatform() ? PORTAL_PAGES.account : ACCOUNT_BASE + (isError ? '/login' : '');
  // Only a linked consumer account is switched to directly; a mere suggestion leads to the account
  // hub. The ERP button differs: it runs the change in both cases and passes on whether it is
  // linked.
  const openConsumerPortal = () =>
    data?.customer?.linked
      ? leave.press({ product: 'customer', isLinked: true })
      : window.location.assign(accountHub);

  return (
    <div className={classes.products} data-vertical={vertical} data-testid="product-switch-row">
      <Tooltip label="My Apps (Brimvale Account)" position="right">
        <ActionIcon component="a" href={accountHub} aria-label="My Apps">
          <IconArrowsExchange size={18} stroke={1.6} />
        </ActionIcon>
      </Tooltip>
      {isOffered('erp') && (
        <Tooltip label="Brimvale ERP" position="right">
          <ActionIcon
            aria-label="Switch to Brimvale ERP"
            disabled={leave.isPending}
            onClick={() => leave.press({ product: 'erp', isLinked: Boolean(data?.erp?.linked) })}
          >
            <IconBuildingStore size={18} stroke={1.6} />
          </ActionIcon>
        </Tooltip>
      )}
      {isOffered('customer') && (
        <Tooltip label="Brimvale Consumer" position="right">
          <ActionIcon
            aria-label="Switch to Brimvale Consumer"
            disabled={leave.isPending}
            onClick={openConsumerPortal}
          >
            <IconShoppingBag size={18} stroke={1.6} />
          </ActionIcon>
        </Tooltip>
      )}
      {leave.isPending && <Loader size="xs" />}
    </div>
  );
}
