import {
  type BrandInfo,
  PRINT_BLOCKS,
  type PrintBlocks,
  type PrintTemplate,
  type TemplateStyle,
} from '../../../api/print/printTemplates';
import { businessFrom } from './business';

/** What the print dialog lets people choose, and what a template says in its place. */

export interface PrintSettings extends BrandInfo {
  documentType: 'invoice' | 'sticker' | 'both';
  /** Of the built-in sticker, when no sticker paper is chosen. */
  stickerSize: 'small' | 'medium' | 'large';
  grayscale: boolean;
  scalePct: number;
  show: PrintBlocks;
}

const EVERY_BLOCK = Object.fromEntries(PRINT_BLOCKS.map((block) => [block, true])) as PrintBlocks;

export const DEFAULT_PRINT_SETTINGS: PrintSettings = {
  ...businessFrom(),
  documentType: 'invoice',
  stickerSize: 'medium',
  grayscale: false,
  scalePct: 100,
  show: EVERY_BLOCK,
};

/** Part of the name under which a company's settings are stored on the device. */
export const PRINT_SETTINGS_VERSION = 1;

/** Chosen in the place of a template's id. */
export const BUILT_IN_TEMPLATE = '';

/** What a template says about a document that is printed with it. */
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

/** The settings with a template's own business details; which blocks show is the template's business alone. */
export function mergeTemplateBranding(
  settings: PrintSettings,
  template: TemplateOverride | undefined,
): PrintSettings {
  if (!template) return settings;
  const { style, logoUrl, fieldSelection } = template;
  return {
    ...settings,
    ...businessFrom({ ...style, logoUrl }, settings),
    show: { ...EVERY_BLOCK, ...fieldSelection },
  };
}
