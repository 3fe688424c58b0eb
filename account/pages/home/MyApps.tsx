import { Text, Title } from '@mantine/core';
import { useTexts } from '../../frame/i18n';
import type { CatalogueItem } from './catalogue';
import classes from './launcher.module.css';
import { ProductCard } from './ProductCard';

interface MyAppsProps {
  items: readonly CatalogueItem[];
  /** Key of the product that is being opened. */
  opening: string | null;
  onOpen(item: CatalogueItem): void;
}

export function MyApps({ items, opening, onOpen }: MyAppsProps) {
  const t = useTexts();
  const linked = items.filter(({ state }) => state === 'linked');
  if (linked.length === 0) return <Text c="dimmed">{t('accountHome.noProductsYet')}</Text>;
  return (
    <section>
      <p className={classes.label}>{t('accountHome.workspaceLabel')}</p>
      <div className={classes.heading}>
        <Title order={1}>{t('accountHome.yourProducts')}</Title>
        <Text c="dimmed" visibleFrom="sm">
          {t('accountHome.openProductHint')}
        </Text>
      </div>
      <div className={classes.grid}>
        {linked.map((item) => (
          <ProductCard
            key={item.key}
            product={item}
            busy={item.key === opening}
            onClick={() => onOpen(item)}
          />
        ))}
      </div>
    </section>
  );
}
