import { useMediaQuery } from '@mantine/hooks';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useStore } from 'zustand';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { ApiError } from '../../../../../common/office/calls/ApiError';
import { useChange } from '../../../../../common/office/calls/useChange';
import { type PrintTemplate, printTemplateChanges } from '../../../../api/print/printTemplates';
import { useAuthStore } from '../../../../frame/session';
import { LeaveQuestion } from '../../shared/LeaveQuestion';
import { Canvas } from './Canvas';
import { DesignerHead } from './DesignerHead';
import { DesignerToolbar } from './DesignerToolbar';
import classes from './designer.module.css';
import { readDraft, usePersistedDraft } from './draft';
import { markSaved, startEditing } from './editing';
import { Inspector } from './inspector/Inspector';
import { Palette } from './Palette';
import { PhoneFooter } from './PhoneFooter';
import { SelectionToolbar } from './SelectionToolbar';
import { type Design, toTemplateEdit } from './templateDesign';
import { createDesignEditor, DesignContext } from './useDesign';
import { useDesignerKeys } from './useDesignerKeys';
import { usePreviewContext } from './usePreviewContext';
import { usePreviewOrder } from './usePreviewOrder';
import { ViewTools } from './ViewTools';
import { fittingZoom } from './zooms';

/** On screens up to this width, the panes open as sheets. */
const NARROW_SCREEN = '(max-width: 899px)';

export function Designer({ template }: { template: PrintTemplate }) {
  const { t } = useTranslation();
  const tenantId = useAuthStore((state) => state.claims?.tenant_id ?? 0);
  const draftKey = `brimvale_print_draft_${tenantId}_${template.id}`;
  const [editor] = useState(() => createDesignEditor(template, readDraft(draftKey)));
  usePersistedDraft(draftKey, editor.store);
  useDesignerKeys(editor);
  const isDirty = useStore(editor.store, (editing) => editing.isDirty);

  const isNarrow = useMediaQuery(NARROW_SCREEN, undefined, { getInitialValueInEffect: false });
  const [zoom, setZoom] = useState(() => (isNarrow ? fittingZoom(editor.store.getState().layout.page) : 1));
  const preview = usePreviewOrder();
  const brand = useStore(editor.store, (editing) => editing.brand);
  const context = usePreviewContext(brand, preview);

  const pressed = useRef<Design>(null);
  const save = useChange(printTemplateChanges.save, {
    onDone() {
      const design = pressed.current;
      if (design) editor.store.setState((editing) => markSaved(editing, design));
    },
  });
  function saveNow() {
    const { begun, ...design } = editor.store.getState();
    pressed.current = design;
    // The error says that a colleague has changed the same fields. The next attempt overwrites that change.
    const isTold = save.error instanceof ApiError && save.error.code === 'changed_meanwhile';
    save.press(toTemplateEdit(design, begun, isTold ? template : undefined));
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
        <DesignerToolbar template={template} views={isNarrow && views}>
          {!isNarrow && <SelectionToolbar />}
        </DesignerToolbar>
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
        {isNarrow && <PhoneFooter category={template.category} />}
      </div>
      <LeaveQuestion isDirty={isDirty} onLeave={() => editor.store.setState(startEditing(template))} />
    </DesignContext>
  );
}
