import { Anchor, Text, Title } from '@mantine/core';
import { isSignupProduct } from '../../api/signUp';
import { useTexts } from '../../frame/i18n';
import type { CatalogueItem } from './catalogue';
import classes from './launcher.module.css';
import { ProductCard } from './ProductCard';

interface MyAppsProps {
  items: readonly CatalogueItem[];
  /** Key of the product that is being opened. */
  opening: string | null;
  onOpen(item: CatalogueItem): void;
  /** Opens the product's page, for accounts without a linked product. */
  onShow(item: CatalogueItem): void;
  onShowAll(): void;
}

export function MyApps({ items, opening, onOpen, onShow, onShowAll }: MyAppsProps) {
  const t = useTexts();
  const linked = items.filter(({ state }) => state === 'linked');
  if (linked.length === 0) {
    return (
      <>
        <NothingYet onShowAll={onShowAll} />
        {/* The products that most people sign up for. */}
        <div className={classes.grid}>
          {items
            .filter(({ key }) => isSignupProduct(key))
            .map((item) => (
              <ProductCard key={item.key} product={item} onClick={() => onShow(item)} />
            ))}
        </div>
      </>
    );
  }
  return (
    <section>
      <p className={classes.label}>{t('accountHome.workspaceLabel')}</p>
      <div className={classes.heading}>
        <Title order={2} size="h1">
          {t('accountHome.yourProducts')}
        </Title>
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

/** Name of the catalogue within the sentence, in both languages. */
const CATALOGUE = 'All products';

/** Makes the catalogue's name in the sentence a link to it. */
function NothingYet({ onShowAll }: Pick<MyAppsProps, 'onShowAll'>) {
  const [before, after] = useTexts()('accountHome.noProductsYet').split(CATALOGUE);
  return (
    <Text c="dimmed">
      {before}
      <Anchor component="button" inherit onClick={onShowAll}>
        {CATALOGUE}
      </Anchor>
      {after}
    </Text>
  );
}
