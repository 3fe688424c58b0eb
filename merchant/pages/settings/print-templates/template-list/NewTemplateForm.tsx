import { Button, Select, Text, TextInput } from '@mantine/core';
import { type FormEvent, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { useScreenUpTo } from '../../../../../common/office/useScreenUpTo';
import type { PrintLayout, TemplateCategory } from '../../../../api/print/printLayout';
import { printTemplateChanges } from '../../../../api/print/printTemplates';
import { createInitialLayout } from '../../../../shared/print/engine/createInitialLayout';
import { paperSizesForCategory } from '../../../../shared/print/engine/paper';
import { CategoryBadge } from './CategoryChoice';
import { type CustomSize, CustomSizeFields } from './CustomSizeFields';
import classes from './templates.module.css';

const CUSTOM_SIZES: Readonly<Record<TemplateCategory, CustomSize>> = {
  invoice: { widthMm: '210', heightMm: '297', dpi: '200' },
  sticker: { widthMm: '100', heightMm: '70', dpi: '300' },
};

export function NewTemplateForm({ category }: { category: TemplateCategory }) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const nameField = useRef<HTMLInputElement>(null);
  const [name, setName] = useState('');
  const [size, setSize] = useState(() => startOf(category));
  // Resets the size when the category changes, as invoices and stickers have different paper sizes.
  const { sizeKey, custom, layout } = size.category === category ? size : startOf(category);
  const create = useChange(printTemplateChanges.create, {
    isForm: true,
    onDone() {
      setName('');
      setSize(startOf(category));
      if (!isPhone) nameField.current?.focus();
    },
  });
  const isCustom = sizeKey === 'custom';
  const canCreate =
    name.trim() !== '' &&
    sizeKey !== null &&
    (!isCustom || (Number(custom.widthMm) > 0 && Number(custom.heightMm) > 0));

  function submit(event: FormEvent) {
    event.preventDefault();
    if (!canCreate || !sizeKey) return;
    // Only created once for each size, as a retry has to send the same template.
    const designer = isCustom ? (layout ?? customLayout(category, custom)) : undefined;
    setSize({ category, sizeKey, custom, layout: designer });
    create.press({
      category,
      size_key: sizeKey,
      name: name.trim(),
      ...(designer && { style: { designer } }),
    });
  }

  return (
    <PageCard
      title={t('settings.printTemplatesNew')}
      end={
        <>
          {!isPhone && (
            <Text size="sm" c="dimmed">
              {t('settings.printTemplatesCreateHint')}
            </Text>
          )}
          <CategoryBadge category={category} />
        </>
      }
    >
      <form onSubmit={submit} className={classes.create}>
        <TextInput
          ref={nameField}
          className={classes.name}
          label={t('settings.printTemplatesName')}
          placeholder={t('settings.printTemplatesNamePlaceholder')}
          value={name}
          onChange={(event) => setName(event.currentTarget.value)}
        />
        <Select
          className={classes.size}
          label={t('settings.printTemplatesSize')}
          placeholder={t('settings.printTemplatesSizePlaceholder')}
          allowDeselect={false}
          data={[
            ...paperSizesForCategory(category).map(({ key, label }) => ({ value: key, label })),
            { value: 'custom', label: t('settings.designer.customSize') },
          ]}
          value={sizeKey}
          onChange={(key) => setSize({ category, sizeKey: key, custom })}
        />
        {isCustom && (
          <CustomSizeFields
            size={custom}
            onChange={(changes) => setSize({ category, sizeKey, custom: { ...custom, ...changes } })}
          />
        )}
        <Button type="submit" variant="filled" disabled={!canCreate} loading={create.isPending}>
          {t('settings.create')}
        </Button>
      </form>
      {create.error !== null && (
        <div className={classes.failure}>
          <FailureAlert title={t('common.error')} error={create.error} />
        </div>
      )}
    </PageCard>
  );
}

interface SizeChoice {
  category: TemplateCategory;
  sizeKey: string | null;
  custom: CustomSize;
  layout?: PrintLayout | undefined;
}

const startOf = (category: TemplateCategory): SizeChoice => ({
  category,
  sizeKey: null,
  custom: CUSTOM_SIZES[category],
});

const customLayout = (category: TemplateCategory, { widthMm, heightMm, dpi }: CustomSize) =>
  createInitialLayout(category, 'custom', {
    widthMm: Number(widthMm),
    heightMm: Number(heightMm),
    dpi: Number(dpi) || 200,
  });
