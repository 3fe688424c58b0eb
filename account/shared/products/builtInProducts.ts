import type { TablerIcon } from '@tabler/icons-react';
import IconPackage from '@tabler/icons-react/icons/IconPackage';
import type { Category } from '../../frame/accountRecord';
import type { TextKey } from '../../frame/i18n';
import { moduleIcon } from './moduleIcons';

export type BuiltInCode = 'erp' | 'crm' | 'customer' | 'tessel';

interface BuiltInProduct {
  code: BuiltInCode;
  category: Category;
  sortOrder: number;
  name: TextKey;
  description: TextKey;
  longDescription: TextKey;
  features: TextKey;
  icon: TablerIcon;
  accent: string;
}

/** The products that are built into the hub, in display order. */
export const BUILT_IN_PRODUCTS: readonly BuiltInProduct[] = [
  {
    code: 'erp',
    category: 'business',
    sortOrder: 0,
    name: 'accountHome.erpName',
    description: 'accountHome.erpDescription',
    longDescription: 'accountHome.erpLongDescription',
    features: 'accountHome.erpFeatures',
    icon: moduleIcon('store'),
    accent: '#2563eb',
  },
  {
    code: 'crm',
    category: 'business',
    sortOrder: 1,
    name: 'accountHome.crmName',
    description: 'accountHome.crmDescription',
    longDescription: 'accountHome.crmLongDescription',
    features: 'accountHome.crmFeatures',
    icon: moduleIcon('users'),
    accent: '#0f766e',
  },
  {
    code: 'customer',
    category: 'personal',
    sortOrder: 0,
    name: 'accountHome.customerPortalName',
    description: 'accountHome.customerPortalDescription',
    longDescription: 'accountHome.customerLongDescription',
    features: 'accountHome.customerFeatures',
    icon: IconPackage,
    accent: '#9c36b5',
  },
  {
    code: 'tessel',
    category: 'personal',
    sortOrder: 5,
    name: 'accountHome.tesselName',
    description: 'accountHome.tesselDescription',
    longDescription: 'accountHome.tesselLongDescription',
    features: 'accountHome.tesselFeatures',
    icon: moduleIcon('building-mosque'),
    accent: '#2f9e44',
  },
];

export const CATALOGUE_CATEGORIES = ['business', 'organization', 'personal'] as const;
