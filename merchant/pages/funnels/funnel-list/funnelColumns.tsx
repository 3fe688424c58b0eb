import { Anchor, Badge, Button, Group } from '@mantine/core';
import IconCopy from '@tabler/icons-react/icons/IconCopy';
import { Link } from 'react-router';
import { copyToClipboard } from '../../../../common/office/copyToClipboard';
import { Ltr } from '../../../../common/office/Ltr';
import type { ListColumn } from '../../../../common/office/table/list';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type Funnel, toCrmWebUrl } from '../../../api/stock/funnels';
import { i18n } from '../../../frame/i18n';

export const FUNNEL_COLUMNS: ListColumn<Funnel>[] = [
  { key: 'id', label: () => 'ID', width: 56 },
  { key: 'slug', label: () => i18n.t('funnels.slug'), width: 180, cell: ({ slug }) => <Ltr>{slug}</Ltr> },
  {
    key: 'name_bn',
    label: () => i18n.t('funnels.nameBn'),
    width: 280,
    phone: [1, 'start'],
    cell: ({ id, name_bn }) => (
      <Anchor component={Link} to={`/funnels/${id}/edit`} c="inherit" fw={600} fz="sm">
        <bdi>{name_bn}</bdi>
      </Anchor>
    ),
  },
  {
    key: 'product_id',
    label: () => i18n.t('funnels.productId'),
    width: 100,
    end: true,
    cell: ({ product_id }) => product_id ?? '—',
  },
  {
    key: 'active',
    label: () => i18n.t('funnels.active'),
    width: 110,
    phone: [1, 'end'],
    cell: ({ active }) => (
      <Badge color={active ? 'teal' : 'gray'} miw="max-content">
        {i18n.t(active ? 'funnels.activeYes' : 'funnels.activeNo')}
      </Badge>
    ),
  },
  {
    key: 'public',
    label: () => i18n.t('funnels.publicUrl'),
    width: 300,
    phone: [2, 'start'],
    holdsControls: true,
    // An absolute URL, so that the phone app opens the customers' pages in the browser.
    cell: ({ slug }) => <PublicAddress slug={slug} />,
  },
];

/** The public URL for customers, which differs from the CRM's own `/f/…`. */
function PublicAddress({ slug }: { slug: string }) {
  const address = toCrmWebUrl(`/f/${encodeURIComponent(slug)}`);
  return (
    <Group gap="xs" my={-4}>
      <Anchor href={address} target="_blank" rel="noopener" fz="sm">
        <Ltr>/f/{slug}</Ltr>
      </Anchor>
      <Button
        variant="subtle"
        px="xs"
        leftSection={<IconCopy size={16} stroke={1.6} />}
        onClick={async () => (await copyToClipboard(address)) && showSuccessToast(i18n.t('common.copied'))}
      >
        {i18n.t('funnels.copyLink')}
      </Button>
    </Group>
  );
}
