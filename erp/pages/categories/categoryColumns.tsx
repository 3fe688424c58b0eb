import { createContext, use } from 'react';
import type { PressableChange } from '../../../common/office/calls/useChange';
import { StoredSwitch } from '../../../common/office/form/StoredSwitch';
import type { ListColumn } from '../../../common/office/table/list';
import type { Category, chartChanges } from '../../api/books/chart';
import { t } from '../../frame/useTranslation';
import { NamedButton } from '../../shared/NamedButton';
import { RowMark } from '../../shared/RowMark';
import { StatusBadge } from '../../shared/StatusBadge';
import classes from './categories.module.css';

interface Managing {
  activation: PressableChange<Parameters<typeof chartChanges.updateCategory.run>[0]>;
  edit(category: Category): void;
}
/** The actions of a row; null if the user isn't allowed to edit. */
export const Page = createContext<Managing | null>(null);

const isAsset = ({ kind, is_asset_khat }: Category) => kind === 'expense' && is_asset_khat;
const colorOf = (category: Category) =>
  isAsset(category) ? 'blue' : category.kind === 'income' ? 'teal' : 'violet';

function Name({ category }: { category: Category }) {
  const { name, name_bn, parent, active } = category;
  return (
    <>
      <RowMark color={colorOf(category)} />
      <div className={parent === null ? undefined : classes.child}>
        <div>
          <bdi
            className={active ? undefined : classes.inactive}
            style={{ fontWeight: parent === null ? 600 : 400 }}
          >
            {name}
          </bdi>
          {name_bn?.trim() && name_bn !== name && (
            <span className={classes.bengali}>
              <bdi>{name_bn}</bdi>
            </span>
          )}
        </div>
      </div>
    </>
  );
}

const AssetBadge = () => <StatusBadge status="asset" label={t('coa.categories.assetCategory')} />;

function Kind({ category }: { category: Category }) {
  const { kind } = category;
  return (
    <>
      <StatusBadge status={kind} label={t(`coa.categories.kind.${kind}`, { defaultValue: kind })} />
      {isAsset(category) && (
        <span className={classes.phone}>
          <AssetBadge />
        </span>
      )}
    </>
  );
}

function Status({ category: { id, name, active } }: { category: Category }) {
  const managing = use(Page);
  const label = t(active ? 'common.option.active' : 'common.option.inactive');
  if (!managing) return <StatusBadge status={active ? 'active' : 'inactive'} label={label} />;
  const { activation } = managing;
  return (
    <StoredSwitch
      label={label}
      aria-label={`${label}: ${name}`}
      checked={active}
      isPending={activation.shown?.id === id}
      isBlocked={activation.shown !== undefined}
      onPress={(next) => activation.press({ id, opened: { active }, edited: { active: next } })}
    />
  );
}

function Edit({ category }: { category: Category }) {
  const managing = use(Page);
  return (
    managing && (
      <NamedButton about={category.name} onClick={() => managing.edit(category)}>
        {t('common.actions.edit')}
      </NamedButton>
    )
  );
}

export const CATEGORY_COLUMNS: ListColumn<Category>[] = [
  {
    key: 'name',
    label: () => t('common.field.name'),
    width: 300,
    stays: 'start',
    phone: [1, 'start'],
    cell: (category) => <Name category={category} />,
  },
  {
    key: 'kind',
    label: () => t('common.field.type'),
    width: 110,
    phone: [2, 'start'],
    cell: (category) => <Kind category={category} />,
  },
  {
    key: 'is_asset_khat',
    label: () => t('common.field.assetCategory'),
    width: 140,
    cell: (category) => (isAsset(category) ? <AssetBadge /> : '—'),
  },
  {
    key: 'active',
    label: () => t('common.field.status'),
    width: 130,
    holdsControls: true,
    phone: [1, 'end'],
    cell: (category) => <Status category={category} />,
  },
  {
    key: 'actions',
    label: () => t('common.field.actions'),
    width: 90,
    end: true,
    holdsControls: true,
    phone: [2, 'end'],
    cell: (category) => <Edit category={category} />,
  },
];
