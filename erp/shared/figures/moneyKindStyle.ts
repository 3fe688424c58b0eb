import type { MantineColor } from '@mantine/core';
import IconBuildingBank from '@tabler/icons-react/icons/IconBuildingBank';
import IconCash from '@tabler/icons-react/icons/IconCash';
import IconCreditCard from '@tabler/icons-react/icons/IconCreditCard';
import IconDeviceMobile from '@tabler/icons-react/icons/IconDeviceMobile';

interface KindStyle {
  color: MantineColor;
  Icon: typeof IconCash;
}

const STYLES = new Map<string, KindStyle>([
  ['cash', { color: 'blue', Icon: IconCash }],
  ['bank', { color: 'brand', Icon: IconBuildingBank }],
  ['mobile_money', { color: 'violet', Icon: IconDeviceMobile }],
  ['card', { color: 'ocean', Icon: IconCreditCard }],
  ['party_wallet', { color: 'orange', Icon: IconCreditCard }],
]);

/** Colour and icon for a kind of money account. */
export const moneyKindStyle = (kind: string): KindStyle =>
  STYLES.get(kind) ?? { color: 'gray', Icon: IconCreditCard };
