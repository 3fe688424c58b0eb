import { ActionIcon, Group, SegmentedControl, Stack, Text, TextInput } from '@mantine/core';
import IconFilter from '@tabler/icons-react/icons/IconFilter';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import { useState } from 'react';
import type { Category } from '../../frame/accountRecord';
import { useTexts } from '../../frame/i18n';
import { type CatalogueItem, groupCatalogue } from './catalogue';
import classes from './launcher.module.css';
import { ProductCard } from './ProductCard';

interface AllProductsProps {
  items: readonly CatalogueItem[];
  onOpen(item: CatalogueItem): void;
}

export function AllProducts({ items, onOpen }: AllProductsProps) {
  const t = useTexts();
  const [search, setSearch] = useState('');
  const [category, setCategory] = useState<Category | 'all'>('all');
  const [panelOpen, setPanelOpen] = useState(false);
  const filtering = panelOpen || category !== 'all';
  const groups = groupCatalogue(items, { search, category });

  return (
    <Stack gap="lg">
      <Stack gap="sm">
        <Group gap="xs" wrap="nowrap">
          <TextInput
            type="search"
            className={classes.search}
            aria-label={t('accountHome.searchProducts')}
            placeholder={t('accountHome.searchProducts')}
            leftSection={<IconSearch size={18} stroke={1.6} />}
            value={search}
            onChange={(event) => setSearch(event.currentTarget.value)}
          />
          <ActionIcon
            variant={filtering ? 'filled' : 'default'}
            color="brimCyan"
            radius="50%"
            aria-label={t('accountHome.categoryAll')}
            aria-expanded={filtering}
            onClick={() => setPanelOpen(!panelOpen)}
          >
            <IconFilter size={18} stroke={1.6} />
          </ActionIcon>
        </Group>
        {filtering && (
          <SegmentedControl
            className={classes.categories}
            value={category}
            onChange={setCategory}
            data={[
              { value: 'all', label: t('accountHome.categoryAll') },
              { value: 'business', label: t('accountHome.categoryBusiness') },
              { value: 'organization', label: t('accountHome.categoryOrganization') },
              { value: 'personal', label: t('accountHome.categoryPersonal') },
            ]}
          />
        )}
      </Stack>
      {groups.map((group) => (
        <section key={group.category}>
          <h2 className={classes.label}>{t(`accountHome.categoryTitle.${group.category}`)}</h2>
          <div className={classes.grid}>
            {group.items.map((item) => (
              <ProductCard key={item.key} product={item} withPrice onClick={() => onOpen(item)} />
            ))}
          </div>
        </section>
      ))}
      {groups.length === 0 && <Text c="dimmed">{t('accountHome.noCatalogResults')}</Text>}
    </Stack>
  );
}
