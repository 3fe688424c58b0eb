import { Badge, Group, SegmentedControl, Table, Text, ThemeIcon } from '@mantine/core';
import IconCoin from '@tabler/icons-react/icons/IconCoin';
import IconGift from '@tabler/icons-react/icons/IconGift';
import type { CatalogueBadgeItem } from '../../../api/catalogueBadges';
import type { PriceBadgeKind } from '../../../frame/accountRecord';
import { useTexts } from '../../../frame/i18n';
import { BUILT_IN_PRODUCTS } from '../../../shared/products/builtInProducts';
import { moduleIcon } from '../../../shared/products/moduleIcons';

interface BadgeRowProps {
  row: CatalogueBadgeItem;
  saving: boolean;
  onChoose(row: CatalogueBadgeItem, badge: PriceBadgeKind): void;
}

const CHOICES = [
  ['paid', IconCoin],
  ['free', IconGift],
] as const;

/** Why a module is not listed or can't be opened. */
function useUnavailableReason({ source, enabled, listing_state }: CatalogueBadgeItem): string {
  const t = useTexts();
  if (source === 'builtin') return '';
  if (enabled === false) return ` · ${t('badgeSetting.disabled')}`;
  return listing_state && listing_state !== 'live' ? ` · ${t(`badgeSetting.listing.${listing_state}`)}` : '';
}

export function BadgeRow({ row, saving, onChoose }: BadgeRowProps) {
  const t = useTexts();
  const remark = useUnavailableReason(row);
  const { code, source, badge } = row;
  const product = BUILT_IN_PRODUCTS.find((one) => one.code === code);
  const Icon = product?.icon ?? moduleIcon(row.icon_key);
  const name = product ? t(product.name) : row.display_name || code;

  return (
    <Table.Tr>
      <Table.Td>
        <Group gap="sm" wrap="nowrap">
          <ThemeIcon size={34} variant="light" color={product?.accent ?? row.accent_color ?? 'gray'}>
            <Icon size={18} stroke={1.6} />
          </ThemeIcon>
          <div>
            <Text fw={600}>{name}</Text>
            <Text size="xs" c="dimmed" ff="monospace">
              {code}
              {remark}
            </Text>
          </div>
        </Group>
      </Table.Td>
      <Table.Td>
        <Badge color={source === 'builtin' ? 'blue' : 'gray'}>
          {t(source === 'builtin' ? 'badgeSetting.typeBuiltin' : 'badgeSetting.typeModule')}
        </Badge>
      </Table.Td>
      <Table.Td>
        <SegmentedControl
          aria-label={`${t('badgeSetting.colBadge')}: ${name}`}
          value={badge}
          disabled={saving}
          onChange={(chosen) => chosen !== badge && onChoose(row, chosen)}
          data={CHOICES.map(([value, ChoiceIcon]) => ({
            value,
            label: (
              <Group gap={6} wrap="nowrap">
                <ChoiceIcon size={14} stroke={1.6} />
                {t(`badgeSetting.${value}`)}
              </Group>
            ),
          }))}
          data-testid={`badge-select-${code}`}
        />
      </Table.Td>
    </Table.Tr>
  );
}
