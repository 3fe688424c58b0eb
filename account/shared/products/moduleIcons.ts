import type { TablerIcon } from '@tabler/icons-react';
import IconAddressBook from '@tabler/icons-react/icons/IconAddressBook';
import IconApps from '@tabler/icons-react/icons/IconApps';
import IconBox from '@tabler/icons-react/icons/IconBox';
import IconBriefcase from '@tabler/icons-react/icons/IconBriefcase';
import IconBuilding from '@tabler/icons-react/icons/IconBuilding';
import IconBuildingFactory2 from '@tabler/icons-react/icons/IconBuildingFactory2';
import IconBuildingHospital from '@tabler/icons-react/icons/IconBuildingHospital';
import IconBuildingMosque from '@tabler/icons-react/icons/IconBuildingMosque';
import IconBuildingStore from '@tabler/icons-react/icons/IconBuildingStore';
import IconCalculator from '@tabler/icons-react/icons/IconCalculator';
import IconClipboardList from '@tabler/icons-react/icons/IconClipboardList';
import IconHanger from '@tabler/icons-react/icons/IconHanger';
import IconHeadset from '@tabler/icons-react/icons/IconHeadset';
import IconHeartHandshake from '@tabler/icons-react/icons/IconHeartHandshake';
import IconLayoutKanban from '@tabler/icons-react/icons/IconLayoutKanban';
import IconLockSquare from '@tabler/icons-react/icons/IconLockSquare';
import IconPill from '@tabler/icons-react/icons/IconPill';
import IconReceipt from '@tabler/icons-react/icons/IconReceipt';
import IconSchool from '@tabler/icons-react/icons/IconSchool';
import IconShoppingCart from '@tabler/icons-react/icons/IconShoppingCart';
import IconSpeakerphone from '@tabler/icons-react/icons/IconSpeakerphone';
import IconToolsKitchen2 from '@tabler/icons-react/icons/IconToolsKitchen2';
import IconTruck from '@tabler/icons-react/icons/IconTruck';
import IconUsers from '@tabler/icons-react/icons/IconUsers';
import IconUsersGroup from '@tabler/icons-react/icons/IconUsersGroup';
import IconWallet from '@tabler/icons-react/icons/IconWallet';

/** Icons by the key that the service sends with modules and shop products. */
const MODULE_ICONS: Record<string, TablerIcon> = {
  school: IconSchool,
  garments: IconHanger,
  hospital: IconBuildingHospital,
  factory: IconBuildingFactory2,
  restaurant: IconToolsKitchen2,
  pharmacy: IconPill,
  store: IconBuildingStore,
  box: IconBox,
  receipt: IconReceipt,
  calculator: IconCalculator,
  users: IconUsers,
  kanban: IconLayoutKanban,
  'shopping-cart': IconShoppingCart,
  truck: IconTruck,
  building: IconBuilding,
  'clipboard-list': IconClipboardList,
  headset: IconHeadset,
  speakerphone: IconSpeakerphone,
  'users-group': IconUsersGroup,
  'heart-handshake': IconHeartHandshake,
  wallet: IconWallet,
  'lock-square': IconLockSquare,
  'address-book': IconAddressBook,
  briefcase: IconBriefcase,
  'building-mosque': IconBuildingMosque,
  apps: IconApps,
};

export const moduleIcon = (key: string | undefined): TablerIcon => MODULE_ICONS[key ?? ''] ?? IconApps;
