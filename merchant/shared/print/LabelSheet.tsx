import type { PrintLayout } from '../../api/print/printLayout';
import type { PrintContext } from './engine/fields';
import { sheetLabelPositions } from './engine/geometry';
import { A4_SHEET, orientedPageSize } from './engine/paper';
import { LayoutPage } from './LayoutPage';
import classes from './print.module.css';

/** One A4 sheet of labels, an order on each. */
export function LabelSheet({ layout, contexts }: { layout: PrintLayout; contexts: readonly PrintContext[] }) {
  const { wMm, hMm } = orientedPageSize(layout.page);
  const label: PrintLayout = { ...layout, page: { ...layout.page, sheet: undefined } };
  return (
    <div
      data-designer-page=""
      className={classes.paper}
      style={{
        position: 'relative',
        width: `${A4_SHEET.wMm}mm`,
        height: `${A4_SHEET.hMm}mm`,
        overflow: 'hidden',
      }}
    >
      {sheetLabelPositions(layout.page).map(({ xMm, yMm }, index) => {
        const context = contexts[index];
        return (
          context && (
            <div
              key={`${xMm} ${yMm}`}
              style={{
                position: 'absolute',
                left: `${xMm}mm`,
                top: `${yMm}mm`,
                width: `${wMm}mm`,
                height: `${hMm}mm`,
                overflow: 'hidden',
              }}
            >
              <LayoutPage layout={label} context={context} />
            </div>
          )
        );
      })}
    </div>
  );
}
