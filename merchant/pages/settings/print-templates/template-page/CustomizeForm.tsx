import { Checkbox, SimpleGrid, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { FormFrame } from '../../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../../common/office/toasts';
import {
  type PrintTemplate,
  printTemplateChanges,
  type TemplateStyle,
} from '../../../../api/print/printTemplates';
import { BlockCheckboxes } from '../../../../shared/print/BlockCheckboxes';
import { LogoField } from '../../../../shared/print/LogoField';
import { AppearanceFields, BorderFields } from './AppearanceFields';
import classes from './customize.module.css';

const BUSINESS = [
  { name: 'businessName', label: 'settings.printTemplatesBusinessName' },
  { name: 'businessAddress', label: 'settings.printTemplatesBusinessAddress' },
  { name: 'businessPhone', label: 'settings.printTemplatesBusinessPhone', type: 'tel' },
] as const;

/** Holds only what was changed here, so that everything else of the template stays as it is. */
export function CustomizeForm({ template }: { template: PrintTemplate }) {
  const { t } = useTranslation();
  const { name, logo_url, is_default } = template;
  const form = useRecordForm({
    record: {
      name,
      logo_url,
      is_default,
      style: {} as Partial<TemplateStyle>,
      field_selection: {} as Record<string, boolean>,
    },
    change: printTemplateChanges.customize,
    input: (_, { style: look, field_selection, ...fields }) => ({
      id: template.id,
      opened: { name, logo_url, is_default },
      edited: { ...fields, name: fields.name.trim() },
      style: look,
      field_selection,
    }),
    onSaved: () => showSuccessToast(t('settings.printTemplatesSaveOk')),
  });
  const { values } = form;
  const style = { ...template.style, ...values.style };
  const change = (changes: Partial<TemplateStyle>) => form.set({ style: { ...values.style, ...changes } });

  return (
    <FormFrame
      isLong
      form={form}
      isIncomplete={values.name.trim() === ''}
      cancel={`/settings/print-templates${template.category === 'sticker' ? '?category=sticker' : ''}`}
      footClassName={classes.foot}
    >
      <PageCard>
        <TextInput label={t('settings.printTemplatesName')} {...form.field('name')} />
      </PageCard>
      <PageCard title={t('settings.printTemplatesSectionCompany')}>
        <SimpleGrid cols={1} spacing="sm">
          {BUSINESS.map(({ name, label, ...input }) => (
            <TextInput
              key={name}
              label={t(label)}
              value={style[name] ?? ''}
              onChange={(event) => change({ [name]: event.currentTarget.value })}
              {...input}
            />
          ))}
          <LogoField value={values.logo_url} onChange={(logo_url) => form.set({ logo_url })} />
        </SimpleGrid>
      </PageCard>
      <PageCard title={t('settings.printTemplatesSectionAppearance')}>
        <AppearanceFields style={style} onChange={change} />
      </PageCard>
      <PageCard title={t('settings.printTemplatesSectionBorderMargin')}>
        <BorderFields style={style} onChange={change} />
      </PageCard>
      <PageCard title={t('orders.print.visibleFields')}>
        <BlockCheckboxes
          shown={{ ...template.field_selection, ...values.field_selection }}
          onChange={(changes) => form.set({ field_selection: { ...values.field_selection, ...changes } })}
        />
      </PageCard>
      <Checkbox label={t('settings.printTemplatesSetAsDefault')} {...form.field('is_default')} />
    </FormFrame>
  );
}
