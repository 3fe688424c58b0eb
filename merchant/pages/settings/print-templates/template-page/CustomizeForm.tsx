import { Anchor, Checkbox, Stack, Text, TextInput } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { FormFrame } from '../../../../../common/office/form/FormFrame';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { PageCard } from '../../../../../common/office/PageCard';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { type PrintTemplate, printTemplateChanges } from '../../../../api/print/printTemplates';
import { BlockCheckboxes } from '../../../../shared/print/BlockCheckboxes';
import { BusinessFields } from '../../../../shared/print/BusinessFields';
import { hasCustomDesign } from '../../../../shared/print/engine/normalizeLayout';
import { AppearanceFields, BorderFields } from './AppearanceFields';
import { LogoField } from './LogoField';
import { editOfParts, partsOf } from './templateParts';

const BUSINESS = {
  businessName: 'settings.printTemplatesBusinessName',
  businessAddress: 'settings.printTemplatesBusinessAddress',
  businessPhone: 'settings.printTemplatesBusinessPhone',
} as const;

export function CustomizeForm({ template }: { template: PrintTemplate }) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: partsOf(template),
    change: printTemplateChanges.save,
    input: (changed) => editOfParts(template, changed),
    onSaved: () => showSuccessToast(t('settings.printTemplatesSaveOk')),
  });
  const { values, set } = form;

  return (
    <FormFrame
      isLong
      form={form}
      isIncomplete={values.name.trim() === ''}
      cancel={`/settings/print-templates${template.category === 'sticker' ? '?category=sticker' : ''}`}
      footClassName="crm-foot"
    >
      <PageCard>
        <TextInput dir="auto" label={t('settings.printTemplatesName')} {...form.field('name')} />
      </PageCard>
      <PageCard title={t('settings.printTemplatesSectionCompany')}>
        <Stack gap="sm">
          <BusinessFields
            labels={BUSINESS}
            values={values}
            errorOf={(name) => form.field(name).error}
            onChange={set}
          />
          <LogoField value={values.logo_url} onChange={(logo_url) => set({ logo_url })} />
        </Stack>
      </PageCard>
      {hasCustomDesign(template.style) ? (
        <Text size="sm" c="dimmed">
          {t('settings.printTemplatesHasDesign')}{' '}
          <Anchor
            component={Link}
            to={`/settings/print-templates/${template.id}/designer`}
            fz="inherit"
            underline="always"
          >
            {t('settings.printTemplatesDesigner')}
          </Anchor>
        </Text>
      ) : (
        <>
          <PageCard title={t('settings.printTemplatesSectionAppearance')}>
            <AppearanceFields style={values} onChange={set} />
          </PageCard>
          <PageCard title={t('settings.printTemplatesSectionBorderMargin')}>
            <BorderFields style={values} onChange={set} />
          </PageCard>
          <PageCard title={t('orders.print.visibleFields')}>
            <BlockCheckboxes shown={values} onChange={set} />
          </PageCard>
        </>
      )}
      <Checkbox label={t('settings.printTemplatesSetAsDefault')} {...form.field('is_default')} />
    </FormFrame>
  );
}
