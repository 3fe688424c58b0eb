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
  /** For those who have none yet. */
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
        {/* What most people come for. */}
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

/** As the catalogue is called in the sentence, in both languages. */
const CATALOGUE = 'All products';

/** Nobody has to look for the catalogue: it is a press away. */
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
