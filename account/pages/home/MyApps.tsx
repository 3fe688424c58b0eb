import { Anchor, Text, Title } from '@mantine/core';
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
  onShowAll(): void;
  onChoose(item: CatalogueItem): void;
}

export function MyApps({ items, opening, onOpen, onShowAll, onChoose }: MyAppsProps) {
  const t = useTexts();
  const linked = items.filter(({ state }) => state === 'linked');
  if (linked.length === 0) return <FirstProducts items={items} onShowAll={onShowAll} onChoose={onChoose} />;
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

/** What a new merchant comes for. */
const FIRST = ['crm', 'erp'];
/** As the catalogue is called in the sentence, in both languages. */
const CATALOGUE = 'All products';

/** Nobody has to look for the catalogue: it is a press away, and what most people begin with stands here. */
function FirstProducts({
  items,
  onShowAll,
  onChoose,
}: Pick<MyAppsProps, 'items' | 'onShowAll' | 'onChoose'>) {
  const t = useTexts();
  const [before, after] = t('accountHome.noProductsYet').split(CATALOGUE);
  return (
    <section className={classes.first}>
      <Text fz={{ base: 16, sm: 18 }}>
        {before}
        <Anchor component="button" inherit onClick={onShowAll}>
          {CATALOGUE}
        </Anchor>
        {after}
      </Text>
      <div className={classes.pair}>
        {FIRST.flatMap((key) => items.find((item) => item.key === key) ?? []).map((item) => (
          <ProductCard
            key={item.key}
            product={item}
            action={t(item.hasSuggestion ? 'accountHome.linkThisAccount' : 'signup.signUp')}
            onClick={() => onChoose(item)}
          />
        ))}
      </div>
    </section>
  );
}
