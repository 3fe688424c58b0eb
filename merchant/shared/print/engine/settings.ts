import {
  type BrandInfo,
  PRINT_BLOCKS,
  type PrintBlocks,
  type PrintTemplate,
  type TemplateStyle,
} from '../../../api/print/printTemplates';
import { mergeBusinessDetails } from './business';

/** The settings of the print dialog, and the ones that a template replaces. */

export interface PrintSettings extends BrandInfo {
  documentType: 'invoice' | 'sticker' | 'both';
  /** The size of the built-in sticker if no sticker paper is chosen. */
  stickerSize: 'small' | 'medium' | 'large';
  grayscale: boolean;
  scalePct: number;
  show: PrintBlocks;
}

const EVERY_BLOCK = Object.fromEntries(PRINT_BLOCKS.map((block) => [block, true])) as PrintBlocks;

export const DEFAULT_PRINT_SETTINGS: PrintSettings = {
  ...mergeBusinessDetails(),
  documentType: 'invoice',
  stickerSize: 'medium',
  grayscale: false,
  scalePct: 100,
  show: EVERY_BLOCK,
};

/** Part of the key under which a company's settings are stored on the device. */
export const PRINT_SETTINGS_VERSION = 1;

/** Used instead of a template's id. */
export const BUILT_IN_TEMPLATE = '';

/** The settings of a template for the documents that are printed with it. */
export interface TemplateOverride {
  sizeKey: string;
  style: TemplateStyle;
  logoUrl: string | null;
  fieldSelection: Partial<PrintBlocks>;
}

export const toTemplateOverride = (
  template: PrintTemplate | null | undefined,
): TemplateOverride | undefined =>
  template
    ? {
        sizeKey: template.size_key,
        style: template.style,
        logoUrl: template.logo_url,
        fieldSelection: template.field_selection,
      }
    : undefined;

/** The settings with a template's own business details. The visible blocks only depend on the template. */
export function mergeTemplateBranding(
  settings: PrintSettings,
  template: TemplateOverride | undefined,
): PrintSettings {
  if (!template) return settings;
  const { style, logoUrl, fieldSelection } = template;
  return {
    ...settings,
    ...mergeBusinessDetails({ ...style, logoUrl }, settings),
    show: { ...EVERY_BLOCK, ...fieldSelection },
  };
}
