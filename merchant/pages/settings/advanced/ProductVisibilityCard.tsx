import { Skeleton, Stack, Switch, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import {
  getLinkSuggestions,
  LINK_SUGGESTIONS_KEY,
  LINKABLE_PRODUCTS,
  type LinkSuggestions,
  productVisibility,
} from '../../../api/account';

/** Which sibling products the person's own sidebar offers. Each choice is kept at once, by the platform account. */
export function ProductVisibilityCard() {
  const { data, isPending } = useQuery({
    queryKey: LINK_SUGGESTIONS_KEY,
    queryFn: getLinkSuggestions,
    staleTime: 30_000,
    retry: false,
  });
  const change = useChange(productVisibility);
  return (
    <PageCard title="Product switcher">
      <Stack>
        <Text size="sm" c="dimmed">
          Choose which products appear in the sidebar switch row.
        </Text>
        {isPending && <Skeleton height={32} />}
        {!isPending && !data && <Text size="sm">Sign in to Brimvale Account to customize this list.</Text>}
        {data &&
          offeredProducts(data).map(({ code, name }) => {
            const isHidden = data.hidden_products?.includes(code) ?? false;
            return (
              <Switch
                key={code}
                size="sm"
                label={name}
                aria-label={`Show ${name}`}
                checked={!isHidden}
                disabled={change.isPending}
                onChange={() => change.press({ product: code, hidden: !isHidden })}
              />
            );
          })}
        <FailureAlert error={change.error} />
      </Stack>
    </PageCard>
  );
}

function offeredProducts({ customer, modules = [] }: LinkSuggestions) {
  const products = LINKABLE_PRODUCTS.filter(
    ({ code }) => code !== 'customer' || customer?.linked || customer?.suggestion,
  );
  const offered = modules.filter(({ linked, suggestion }) => linked || suggestion);
  return [
    ...products,
    ...offered.map(({ code, display_name }) => ({ code: `module:${code}`, name: display_name })),
  ];
}
