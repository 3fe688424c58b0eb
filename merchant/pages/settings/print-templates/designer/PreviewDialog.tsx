import { Button, Modal, TextInput, Tooltip } from '@mantine/core';
import IconFileTypePdf from '@tabler/icons-react/icons/IconFileTypePdf';
import { type SubmitEvent, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { loadModule } from '../../../../../common/loading/lazyWithRetry';
import { defineChange } from '../../../../../common/office/calls/defineChange';
import { useChange } from '../../../../../common/office/calls/useChange';
import { saveBlob } from '../../../../../common/office/saveBlob';
import { useScreenUpTo } from '../../../../../common/office/useScreenUpTo';
import type { PrintLayout } from '../../../../api/print/printLayout';
import { fetchTemplatePdfForOrder } from '../../../../api/print/printPdf';
import type { PrintTemplate } from '../../../../api/print/printTemplates';
import type { PrintContext } from '../../../../shared/print/engine/fields';
import { layoutPages } from '../../../../shared/print/engine/paginateLayout';
import { fromMm, orientedPageSize } from '../../../../shared/print/engine/paper';
import { useFittedTexts } from '../../../../shared/print/fitTexts';
import { LayoutPage } from '../../../../shared/print/LayoutPage';
import classes from './preview.module.css';
import { useDesign } from './useDesign';
import type { PreviewOrder } from './usePreviewOrder';

interface PreviewDialogProps {
  opened: boolean;
  onClose(): void;
  template: PrintTemplate;
  preview: PreviewOrder;
  context: PrintContext;
}

const PAGES_ID = 'designer-preview-pages';

const NO_EFFECT = { invalidates: () => [], retry: 'idempotent' } as const;

/** Creates a PDF of the pages as they are shown. */
const drawPdf = defineChange({
  async send({ name, layout }: { name: string; layout: PrintLayout }) {
    const { exportPagesToPdf } = await loadModule(() => import('./exportPagesToPdf'));
    await exportPagesToPdf(PAGES_ID, name, layout);
  },
  ...NO_EFFECT,
});

/** Downloads the service's PDF of the template, as last saved. */
const fetchPdf = defineChange({
  async send({ templateId, orderId, name }: { templateId: number; orderId: number; name: string }) {
    saveBlob(await fetchTemplatePdfForOrder(templateId, orderId), name);
  },
  ...NO_EFFECT,
});

export function PreviewDialog({ opened, onClose, ...content }: PreviewDialogProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  return (
    <Modal
      opened={opened}
      onClose={onClose}
      title={t('settings.designer.previewTitle')}
      size={WIDTH}
      fullScreen={isPhone}
      closeButtonProps={{ 'aria-label': t('newUpdate.close') }}
      classNames={{ content: classes.content, body: classes.body }}
    >
      <Preview {...content} />
    </Modal>
  );
}

const WIDTH = 900;
const MARGINS = 48;
const availableWidth = () => Math.min(WIDTH, window.innerWidth) - MARGINS;

function Preview({ template, preview, context }: Omit<PreviewDialogProps, 'opened' | 'onClose'>) {
  const { t } = useTranslation();
  const layout = useDesign((editing) => editing.layout);
  const pages = useMemo(() => layoutPages(layout, context), [layout, context]);
  const pagesRef = useFittedTexts(pages);
  const { wMm, hMm } = orientedPageSize(layout.page);
  // Original size, or as wide as the dialog. Not by `zoom`, with which Safari enlarges text below 9 px.
  const scale = Math.min(1, availableWidth() / fromMm(wMm, 'px'));
  const size = { width: `${wMm * scale}mm`, height: `${hMm * scale}mm` };
  const { order, load, isLoading } = preview;
  const [typed, setTyped] = useState(order ? String(order.id) : '');
  const ownPdf = useChange(drawPdf);
  const serverPdf = useChange(fetchPdf);
  const name = `${template.name || 'template'}-${order?.invoice_no ?? 'sample'}.pdf`;

  function submit(event: SubmitEvent) {
    event.preventDefault();
    void load(typed);
  }
  const error = preview.error || ownPdf.error || (serverPdf.error !== null && t('settings.designer.pdfFail'));

  return (
    <>
      <form className={classes.controls} onSubmit={submit}>
        <TextInput
          data-autofocus
          className={classes.order}
          label={t('settings.designer.previewOrderId')}
          placeholder="1001"
          inputMode="numeric"
          value={typed}
          onChange={(event) => setTyped(event.currentTarget.value)}
        />
        <Button type="submit" loading={isLoading}>
          {t('settings.designer.previewLoad')}
        </Button>
        <Button
          variant="subtle"
          onClick={() => {
            setTyped('');
            void load('');
          }}
        >
          {t('settings.designer.previewSample')}
        </Button>
        <span className={classes.gap} />
        <Button
          leftSection={<IconFileTypePdf size={16} stroke={1.6} />}
          loading={ownPdf.isPending}
          onClick={() => ownPdf.press({ name, layout })}
        >
          PDF
        </Button>
        <Tooltip label={t('settings.designer.serverPdfHint')} multiline w={260}>
          <Button
            data-disabled={!order || undefined}
            aria-disabled={!order}
            loading={serverPdf.isPending}
            onClick={() => order && serverPdf.press({ templateId: template.id, orderId: order.id, name })}
          >
            {t('settings.designer.serverPdf')}
          </Button>
        </Tooltip>
      </form>
      {error && (
        <div className={classes.error}>
          <FailureAlert title={t('common.error')} error={error} />
        </div>
      )}
      <section
        ref={pagesRef}
        id={PAGES_ID}
        className={classes.pages}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls
        tabIndex={0}
        aria-label={t('settings.designer.preview')}
      >
        {pages.map((page) => (
          <div key={page.context.pageIndex} className={classes.page} style={size}>
            <div style={{ transform: `scale(${scale})`, transformOrigin: '0 0' }}>
              {/* With a real order, there are no placeholders, such as for a missing logo. */}
              <LayoutPage {...page} preview={!order} />
            </div>
          </div>
        ))}
      </section>
    </>
  );
}
