import { Button, NativeSelect } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconEye from '@tabler/icons-react/icons/IconEye';
import { useTranslation } from 'react-i18next';
import type { PrintTemplate } from '../../../../api/print/printTemplates';
import type { PrintContext } from '../../../../shared/print/engine/fields';
import { BrandDialog } from './BrandDialog';
import classes from './designer.module.css';
import { Preflight } from './Preflight';
import { PreviewDialog } from './PreviewDialog';
import { RulesDialog } from './RulesDialog';
import { useDesign, useDesignEditor } from './useDesign';
import type { PreviewOrder } from './usePreviewOrder';
import { ZOOMS } from './zooms';

interface ViewToolsProps {
  template: PrintTemplate;
  preview: PreviewOrder;
  context: PrintContext;
  zoom: number;
  onZoom(zoom: number): void;
}

/** Buttons for the zoom, the preview and the dialogs about the whole design. */
export function ViewTools({ template, preview, context, zoom, onZoom }: ViewToolsProps) {
  const { t } = useTranslation();
  const { store } = useDesignEditor();
  const rules = useDesign((editing) => editing.rules);
  const brand = useDesign((editing) => editing.brand);
  const [rulesOpened, rulesDialog] = useDisclosure();
  const [brandOpened, brandDialog] = useDisclosure();
  const [previewOpened, previewDialog] = useDisclosure();
  return (
    <>
      <NativeSelect
        aria-label="Zoom"
        className={classes.zoom}
        data={ZOOMS.map((each) => ({ value: String(each), label: `${each * 100}%` }))}
        value={String(zoom)}
        onChange={(event) => onZoom(Number(event.currentTarget.value) || 1)}
      />
      <Preflight />
      <Button onClick={rulesDialog.open}>
        {t('settings.designer.assignRules')} ({rules.length})
      </Button>
      <Button onClick={brandDialog.open}>{t('settings.designer.brand')}</Button>
      <Button leftSection={<IconEye size={16} stroke={1.6} />} onClick={previewDialog.open}>
        {t('settings.designer.preview')}
      </Button>

      <RulesDialog
        opened={rulesOpened}
        onClose={rulesDialog.close}
        rules={rules}
        onChange={(next) => store.setState({ rules: next, isDirty: true })}
      />
      <BrandDialog
        opened={brandOpened}
        onClose={brandDialog.close}
        brand={brand}
        onChange={(changes) =>
          store.setState((editing) => ({ brand: { ...editing.brand, ...changes }, isDirty: true }))
        }
      />
      <PreviewDialog
        opened={previewOpened}
        onClose={previewDialog.close}
        template={template}
        preview={preview}
        context={context}
      />
    </>
  );
}
