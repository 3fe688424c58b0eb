import type { PrintElement } from '../../api/print/printLayout';
import { encodeBarcode } from './engine/barcodes';
import { type PrintContext, resolveBinding } from './engine/fields';
import { boxOf } from './engine/geometry';

const TEXT_BAND_MM = 4;

/** An SVG, since browsers don't print background colours by default. */
export function BarcodeElement({ element, context }: { element: PrintElement; context: PrintContext }) {
  const { binding, text = '', barcodeType, showText = true, style = {} } = element;
  const value = binding ? resolveBinding(binding, context) : text;
  const modules = encodeBarcode(value, barcodeType);
  if (!modules) return <span style={{ fontSize: '8pt', color: '#999' }}>barcode</span>;

  const bars = [...modules.matchAll(/1+/g)].map(
    ({ index, 0: bar }) => `M${index} 0h${bar.length}v1H${index}z`,
  );
  return (
    <>
      <svg
        aria-hidden="true"
        viewBox={`0 0 ${modules.length} 1`}
        preserveAspectRatio="none"
        shapeRendering="crispEdges"
        style={{
          display: 'block',
          width: '100%',
          height: `${Math.max(1, boxOf(element).hMm - (showText ? TEXT_BAND_MM : 0))}mm`,
        }}
      >
        <path d={bars.join('')} fill="#000" />
      </svg>
      {showText && (
        <div
          style={{
            height: `${TEXT_BAND_MM}mm`,
            paddingTop: '0.5mm',
            boxSizing: 'border-box',
            fontSize: `${style.fontSizePt ?? 7}pt`,
            lineHeight: 1,
            letterSpacing: '0.5mm',
            textAlign: 'center',
            whiteSpace: 'nowrap',
            color: style.color ?? '#000',
          }}
        >
          {value}
        </div>
      )}
    </>
  );
}
