import { localStore } from '../../../../../../common/device/storage';
import type { PrintPageSetup } from '../../../../../api/print/printLayout';

/** Printer profiles. The company's own ones are stored in this browser. */

export type PrinterProfile = { name: string } & Pick<
  PrintPageSetup,
  'sizeKey' | 'widthMm' | 'heightMm' | 'orientation' | 'dpi'
>;

export const PRINTER_PRESETS = [
  preset('a4', 'A4 printer', 'a4', 210, 297, 300, false),
  preset('thermal80', 'Thermal 80mm', 'pos_80mm', 80, 150, 200, false),
  preset('thermal58', 'Thermal 58mm', 'pos_58mm', 58, 100, 200, false),
  preset('label3x4', 'Label 3×4in', '3x4in', 76.2, 101.6, 300, true),
  preset('label2x3', 'Label 2×3in', '2x3in', 50.8, 76.2, 300, true),
];

function preset(
  key: string,
  label: string,
  sizeKey: string,
  widthMm: number,
  heightMm: number,
  dpi: number,
  singlePage: boolean,
) {
  return { key, label, page: { sizeKey, widthMm, heightMm, dpi, singlePage } };
}

const profilesKey = (tenantId: number) => `brimvale_printer_profiles_${tenantId}`;

export function loadPrinterProfiles(tenantId: number): PrinterProfile[] {
  try {
    const stored: unknown = JSON.parse(localStore.get(profilesKey(tenantId)) ?? '[]');
    return Array.isArray(stored) ? stored : [];
  } catch {
    return [];
  }
}

/** Replaces a profile of the same name. */
export function savePrinterProfile(tenantId: number, name: string, page: PrintPageSetup): void {
  const { sizeKey, widthMm, heightMm, orientation, dpi } = page;
  const others = loadPrinterProfiles(tenantId).filter((profile) => profile.name !== name);
  const profile: PrinterProfile = { name, sizeKey, widthMm, heightMm, orientation, dpi };
  localStore.set(profilesKey(tenantId), JSON.stringify([...others, profile]));
}
