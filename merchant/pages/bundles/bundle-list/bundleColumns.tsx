import { Badge, Button, Group } from '@mantine/core';
import { createContext, use } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import type { ListColumn } from '../../../../common/office/table/list';
import type { Bundle } from '../../../api/stock/bundles';
import { ShowIfPermitted } from '../../../frame/Gates';
import { i18n } from '../../../frame/i18n';
import { ExactFigure } from '../../../shared/catalogue/ExactFigure';

/** Removes a bundle after confirmation. */
export const RemoveBundle = createContext<(bundle: Bundle) => void>(() => undefined);

export const BUNDLE_COLUMNS: ListColumn<Bundle>[] = [
  { key: 'id', label: () => 'ID', width: 56 },
  {
    key: 'name_bn',
    label: () => i18n.t('bundles.name'),
    width: 320,
    phone: [1, 'start'],
    cell: ({ name_bn }) => (
      <b>
        <bdi>{name_bn}</bdi>
      </b>
    ),
  },
  {
    key: 'bundle_price',
    label: () => i18n.t('bundles.bundlePrice'),
    width: 120,
    end: true,
    phone: [1, 'end'],
    cell: ({ bundle_price }) => <ExactFigure value={bundle_price} strong />,
  },
  {
    key: 'items',
    label: () => i18n.t('bundles.itemCount'),
    width: 90,
    end: true,
    cell: ({ items }) => items?.length ?? 0,
  },
  {
    key: 'active',
    label: () => i18n.t('bundles.status'),
    width: 110,
    phone: [2, 'start'],
    cell: ({ active }) => (
      <Badge color={active ? 'teal' : 'gray'} miw="max-content">
        {i18n.t(active ? 'bundles.active' : 'bundles.inactive')}
      </Badge>
    ),
  },
  {
    key: 'actions',
    label: () => i18n.t('common.actions'),
    width: 160,
    phone: [2, 'end'],
    holdsControls: true,
    cell: (bundle) => <Actions bundle={bundle} />,
  },
];

function Actions({ bundle }: { bundle: Bundle }) {
  const { t } = useTranslation();
  const remove = use(RemoveBundle);
  return (
    <ShowIfPermitted code="feature.product">
      <Group gap={4} wrap="nowrap" my={-4}>
        <Button component={Link} to={`/bundles/${bundle.id}`} variant="subtle" px="xs">
          {t('common.edit')}
        </Button>
        <Button variant="subtle" px="xs" color="red" onClick={() => remove(bundle)}>
          {t('common.delete')}
        </Button>
      </Group>
    </ShowIfPermitted>
  );
}
