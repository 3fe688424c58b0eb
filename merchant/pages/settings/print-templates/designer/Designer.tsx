import { useMediaQuery } from '@mantine/hooks';
import { useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useStore } from 'zustand';
import { FailureAlert } from '../../../../../common/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { saveDesign } from '../../../../api/print/printDesigns';
import type { PrintTemplate } from '../../../../api/print/printTemplates';
import { useAuthStore } from '../../../../frame/session';
import { Canvas } from './Canvas';
import { DesignerHead } from './DesignerHead';
import classes from './designer.module.css';
import { readDraft, useKeptDraft } from './draft';
import { designOf, saved } from './editing';
import { Inspector } from './inspector/Inspector';
import { LeaveDialog } from './LeaveDialog';
import { Palette } from './Palette';
import { PhoneFoot } from './PhoneFoot';
import { previewContext } from './previewContext';
import { SelectionToolbar } from './SelectionToolbar';
import { ToolLine } from './ToolLine';
import { createDesignEditor, DesignContext } from './useDesign';
import { useDesignerKeys } from './useDesignerKeys';
import { usePreviewOrder } from './usePreviewOrder';
import { ViewTools } from './ViewTools';
import { fittingZoom } from './zooms';

/** Below it the panes become sheets. */
const NARROW = '(max-width: 899px)';

export function Designer({ template }: { template: PrintTemplate }) {
  const { t } = useTranslation();
  const tenantId = useAuthStore((state) => state.claims?.tenant_id ?? 0);
  const draftKey = `brimvale_print_draft_${tenantId}_${template.id}`;
  const [opened, setOpened] = useState(() => designOf(template));
  const [editor] = useState(() => createDesignEditor(opened, readDraft(draftKey)));
  useKeptDraft(draftKey, editor);
  useDesignerKeys(editor);

  const isNarrow = useMediaQuery(NARROW, undefined, { getInitialValueInEffect: false });
  const [zoom, setZoom] = useState(() => (isNarrow ? fittingZoom(editor.store.getState().layout.page) : 1));
  const preview = usePreviewOrder();
  const { order, customFields } = preview;
  const brand = useStore(editor.store, (editing) => editing.brand);
  const context = useMemo(() => previewContext(brand, order, customFields), [brand, order, customFields]);

  const save = useChange(saveDesign, {
    onDone(_, { layout, rules, brand: details }) {
      const design = { layout, rules, brand: details };
      setOpened(design);
      editor.store.setState((editing) => saved(editing, design));
    },
  });
  function saveNow() {
    const { layout, rules, brand: details } = editor.store.getState();
    save.press({ id: template.id, opened, layout, rules, brand: details });
  }

  const views = (
    <ViewTools template={template} preview={preview} context={context} zoom={zoom} onZoom={setZoom} />
  );
  return (
    <DesignContext value={editor}>
      <div className={classes.frame}>
        <DesignerHead template={template} isSaving={save.isPending} onSave={saveNow}>
          {!isNarrow && views}
        </DesignerHead>
        <ToolLine template={template} views={isNarrow && views}>
          {!isNarrow && <SelectionToolbar />}
        </ToolLine>
        <div className={classes.work}>
          {!isNarrow && (
            <div className={classes.palette}>
              <Palette />
            </div>
          )}
          <div className={classes.deskPlace}>
            <Canvas context={context} zoom={zoom} />
            {save.error !== null && (
              <div className={classes.saveError}>
                <FailureAlert title={t('common.error')} error={save.error} />
              </div>
            )}
          </div>
          {!isNarrow && (
            <aside className={classes.inspector}>
              <Inspector category={template.category} />
            </aside>
          )}
        </div>
        {isNarrow && <PhoneFoot category={template.category} />}
      </div>
      <LeaveDialog template={template} />
    </DesignContext>
  );
}
