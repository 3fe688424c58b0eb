import { Skeleton, Stack, Switch, Text } from '@mantine/core';
import { FailureAlert } from '../failures/FailureAlert';
import type { PressableChange } from './calls/useChange';
import { PageCard } from './PageCard';

interface ProductVisibilityCardProps {
  isPending: boolean;
  /** Undefined without a login to the platform account. */
  products: readonly { code: string; name: string; isHidden: boolean }[] | undefined;
  change: PressableChange<{ product: string; hidden: boolean }>;
}

/** Which products the sidebar's switcher offers. Each choice is saved at once, in the platform account. */
export const ProductVisibilityCard = ({ isPending, products, change }: ProductVisibilityCardProps) => (
  <PageCard title="Product switcher">
    <Stack>
      <Text size="sm" c="dimmed">
        Choose which products appear in the sidebar switch row.
      </Text>
      {isPending && <Skeleton height={32} />}
      {!isPending && !products && <Text size="sm">Sign in to Brimvale Account to customize this list.</Text>}
      {products?.map(({ code, name, isHidden }) => (
        <Switch
          key={code}
          size="sm"
          label={name}
          aria-label={`Show ${name}`}
          checked={!isHidden}
          disabled={change.isPending}
          onChange={() => change.press({ product: code, hidden: !isHidden })}
        />
      ))}
      <FailureAlert error={change.error} />
    </Stack>
  </PageCard>
);
