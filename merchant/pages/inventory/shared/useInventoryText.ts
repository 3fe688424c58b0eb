import { useTranslation } from 'react-i18next';
import {
  localizedName,
  translateInventoryError,
  warehouseDisplayName,
} from '../../../api/stock/inventoryMessages';

type Name = string | null | undefined;

/** Localizes names and error messages of stock and purchasing. */
export function useInventoryText() {
  const { t, i18n } = useTranslation();
  return {
    name: (nameBn: Name, nameEn: Name) => localizedName(i18n.language ?? 'en', nameBn, nameEn),
    warehouseName: (name: Name) => warehouseDisplayName(t, name),
    errorText: (error: unknown) => translateInventoryError(t, error),
  };
}
