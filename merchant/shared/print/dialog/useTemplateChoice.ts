import { useQuery } from '@tanstack/react-query';
import { useCallback } from 'react';
import type { TemplateCategory } from '../../../api/print/printLayout';
import {
  type PrintOrder,
  type PrintTemplate,
  printedCustomFieldsQuery,
  printTemplateQueries,
} from '../../../api/print/printTemplates';
import { hasCustomDesign } from '../engine/normalizeLayout';
import { BUILT_IN_TEMPLATE, type PrintSettings, toTemplateOverride } from '../engine/settings';
import { pickTemplateForOrder } from './pickTemplateForOrder';

/** The ids of the templates that the user has chosen, as strings. Without one, each order has its own template. */
export type ChosenTemplates = Partial<Record<TemplateCategory, string>>;

const NO_TEMPLATES: readonly PrintTemplate[] = [];

const hasRules = ({ style }: PrintTemplate) => Boolean(style?.assignRules?.length);

/** Which template each document is printed with. */
export function useTemplateChoice(
  orderIds: readonly number[],
  settings: PrintSettings,
  picked: ChosenTemplates,
) {
  const invoices = useQuery(printTemplateQueries.list('invoice'));
  const stickers = useQuery(printTemplateQueries.list('sticker'));
  const choiceOf = (category: TemplateCategory, templates = NO_TEMPLATES) => {
    const id = picked[category];
    const selected = templates.find((one) => (id === undefined ? one.is_default : String(one.id) === id));
    return {
      templates,
      selected,
      value: selected ? String(selected.id) : BUILT_IN_TEMPLATE,
      isDesigned: hasCustomDesign(selected?.style),
    };
  };
  const invoice = choiceOf('invoice', invoices.data);
  const sticker = choiceOf('sticker', stickers.data);

  const readsCustomFields =
    invoice.isDesigned ||
    sticker.isDesigned ||
    [...invoice.templates, ...sticker.templates].some((one) => hasCustomDesign(one.style) && hasRules(one));
  const customFields = useQuery({
    ...printedCustomFieldsQuery(orderIds),
    enabled: readsCustomFields && orderIds.length > 0,
  });

  const { templates: invoiceTemplates } = invoice;
  const { templates: stickerTemplates } = sticker;
  const templateOf = useCallback(
    (category: TemplateCategory, order: PrintOrder) => {
      const templates = category === 'invoice' ? invoiceTemplates : stickerTemplates;
      const id = picked[category];
      return toTemplateOverride(
        id === undefined
          ? pickTemplateForOrder(templates, {
              order,
              settings,
              customFields: customFields.data?.[order.id],
              pageIndex: 0,
              pageCount: 0,
            })
          : templates.find((template) => String(template.id) === id),
      );
    },
    [invoiceTemplates, stickerTemplates, picked, settings, customFields.data],
  );

  const queries = [invoices, stickers, customFields];
  const chosen = { invoice, sticker };
  const printed = (['invoice', 'sticker'] as const).filter(
    (category) => settings.documentType === category || settings.documentType === 'both',
  );
  return {
    ...chosen,
    printed,
    /** If true, business details and blocks come from a template, not from the settings. */
    isTemplated: printed.some((category) => chosen[category].selected),
    customFields: customFields.data,
    templateOf,
    isLoading: queries.some((query) => query.isLoading),
    error: queries.find((query) => query.isError)?.error,
    retry: () => Promise.all(queries.filter((query) => query.isError).map((query) => query.refetch())),
  };
}

export type TemplateChoice = ReturnType<typeof useTemplateChoice>;
