import { Group, Text } from '@mantine/core';
import { createContext, use } from 'react';
import type { ListColumn } from '../../../common/office/table/list';
import type { Item } from '../../api/books/items';
import { t } from '../../frame/useTranslation';
import { ActiveBadge } from '../../shared/ActiveBadge';
import { MoneyText } from '../../shared/MoneyText';
import { NamedButton } from '../../shared/NamedButton';
import { RowMark } from '../../shared/RowMark';
import { StatusBadge } from '../../shared/StatusBadge';

interface PageState {
  /** Ids of the items with low stock. */
  lowStockIds: ReadonlySet<number>;
  /** Category names by id. */
  names: ReadonlyMap<number, string>;
  /** The most decimals among the low stock levels. */
  decimals: number;
  /** Null without the permission to edit. */
  edit: ((item: Item) => void) | null;
}
/** What the rows need from their page. */
export const Page = createContext<PageState>({
  lowStockIds: new Set(),
  names: new Map(),
  decimals: 0,
  edit: null,
});

function Name({ item: { id, name, active } }: { item: Item }) {
  const isLow = use(Page).lowStockIds.has(id);
  return (
    <>
      <RowMark color={!active ? 'gray' : isLow ? 'orange' : 'green'} />
      <Group gap="2px 8px">
        <Text fw={600} component="span">
          <bdi>{name}</bdi>
        </Text>
        {isLow && <StatusBadge status="warning" label={t('common.field.lowStock')} />}
      </Group>
    </>
  );
}

function CategoryName({ id }: { id: number }) {
  return <bdi>{use(Page).names.get(id) ?? `#${id}`}</bdi>;
}

const Level = ({ low_stock_qty }: Item) => <MoneyText value={low_stock_qty} decimals={use(Page).decimals} />;

function Edit({ item }: { item: Item }) {
  const { edit } = use(Page);
  return (
    edit && (
      <NamedButton about={item.name} onClick={() => edit(item)}>
        {t('common.actions.edit')}
      </NamedButton>
    )
  );
}

export const ITEM_COLUMNS: ListColumn<Item>[] = [
  {
    key: 'name',
    label: () => t('common.field.item'),
    width: 260,
    stays: 'start',
    phone: [1, 'start'],
    cell: (item) => <Name item={item} />,
  },
  {
    key: 'category',
    label: () => t('common.field.category'),
    width: 190,
    phone: [2, 'start'],
    cell: ({ category }) => <CategoryName id={category} />,
  },
  { key: 'unit', label: () => t('common.field.unit'), width: 80, cell: ({ unit }) => <bdi>{unit}</bdi> },
  {
    key: 'low_stock_qty',
    label: () => t('common.field.lowStock'),
    width: 110,
    end: true,
    cell: (item) => <Level {...item} />,
  },
  {
    key: 'is_inventoriable',
    label: () => t('coa.items.inventoriable'),
    width: 120,
    cell: ({ is_inventoriable }) => (
      <StatusBadge
        status={is_inventoriable ? 'active' : 'inactive'}
        label={t(is_inventoriable ? 'coa.items.yes' : 'coa.items.no')}
      />
    ),
  },
  {
    key: 'active',
    label: () => t('common.field.status'),
    width: 100,
    phone: [1, 'end'],
    cell: (item) => <ActiveBadge active={item.active} />,
  },
  {
    key: 'actions',
    label: () => t('common.field.actions'),
    width: 90,
    end: true,
    holdsControls: true,
    phone: [2, 'end'],
    cell: (item) => <Edit item={item} />,
  },
];
