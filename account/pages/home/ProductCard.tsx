import { Loader, UnstyledButton } from '@mantine/core';
import { FounderBadge } from '../../shared/products/FounderBadge';
import { PriceBadge } from '../../shared/products/PriceBadge';
import type { CatalogueItem } from './catalogue';
import classes from './ProductCard.module.css';

interface ProductCardProps {
  product: CatalogueItem;
  withPrice?: boolean;
  busy?: boolean;
  onClick(): void;
}

export function ProductCard({ product, withPrice = false, busy = false, onClick }: ProductCardProps) {
  const { icon: Icon, name, description, accent, founderOnly, badge } = product;
  return (
    <UnstyledButton
      className={classes.card}
      style={{ '--accent': accent }}
      aria-busy={busy}
      onClick={() => !busy && onClick()}
    >
      <span className={classes.icon}>
        <Icon size={20} stroke={1.6} />
      </span>
      <span className={classes.name}>{name}</span>
      <span className={classes.labels}>
        {busy ? (
          <Loader size={16} />
        ) : (
          <>
            {founderOnly && <FounderBadge />}
            {withPrice && <PriceBadge badge={badge} />}
          </>
        )}
      </span>
      <span className={classes.description}>{description}</span>
    </UnstyledButton>
  );
}
