import { Button, Text, Tooltip } from '@mantine/core';
import type { CSSProperties } from 'react';
import { useTranslation } from 'react-i18next';
import { useNavigate } from 'react-router';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { printTemplateChanges } from '../../../../api/print/printTemplates';
import { ShowIfPermitted } from '../../../../frame/Gates';
import { PRINT_LAYOUT_PRESETS, type PrintLayoutPreset } from '../../../../shared/print/engine/layoutPresets';
import { findPaperSize } from '../../../../shared/print/engine/paper';
import { CategoryBadge } from './CategoryChoice';
import { galleryPreviewWidth, LayoutPreview } from './LayoutPreview';
import classes from './templates.module.css';

export function LayoutGallery() {
  const { t } = useTranslation();
  return (
    <PageCard title={t('settings.printTemplatesGalleryTab')}>
      <Text size="sm" c="dimmed" mb="md">
        {t('settings.printTemplatesGalleryHint')}
      </Text>
      <ul className={classes.gallery}>
        {PRINT_LAYOUT_PRESETS.map((preset) => (
          <PresetCard key={preset.key} preset={preset} />
        ))}
      </ul>
    </PageCard>
  );
}

function PresetCard({ preset }: { preset: PrintLayoutPreset }) {
  const { name, nameBn, description, category, sizeKey, layout } = preset;
  const { t, i18n } = useTranslation();
  const navigate = useNavigate();
  const use = useChange(printTemplateChanges.create, {
    onDone: ({ id }) => void navigate(`/settings/print-templates/${id}/designer`),
  });
  const summary = `${description} · ${findPaperSize(sizeKey)?.label ?? sizeKey}`;
  const shownName = i18n.language.startsWith('bn') ? nameBn : name;
  return (
    <li
      className={classes.preset}
      style={{ '--preset-width': `${Math.max(220, galleryPreviewWidth(layout) + 32)}px` } as CSSProperties}
    >
      <div className={classes.presetHead}>
        <Text fw={600} size="sm" truncate title={shownName}>
          {shownName}
        </Text>
        <CategoryBadge category={category} />
      </div>
      <div className={classes.presetStage}>
        <LayoutPreview layout={layout} />
      </div>
      <div className={classes.presetFoot}>
        <Tooltip label={summary} openDelay={300} multiline w={280}>
          <Text size="sm" c="dimmed" truncate dir="ltr">
            {summary}
          </Text>
        </Tooltip>
        <ShowIfPermitted code="action.settings.print_templates.manage">
          <Button
            fullWidth
            size="xs"
            loading={use.isPending}
            aria-label={`${t('settings.printTemplatesUseGallery')}: ${shownName}`}
            onClick={() =>
              use.press({ category, size_key: sizeKey, name, style: { designer: layout }, status: 'draft' })
            }
          >
            {t('settings.printTemplatesUseGallery')}
          </Button>
          <FailureAlert title={t('common.error')} error={use.error} />
        </ShowIfPermitted>
      </div>
    </li>
  );
}
