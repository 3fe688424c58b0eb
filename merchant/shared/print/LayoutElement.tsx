import type { CSSProperties } from 'react';
import type { PrintElement, PrintElementStyle } from '../../api/print/printLayout';
import { resolveMediaUrl } from '../../frame/client';
import { BarcodeElement } from './BarcodeElement';
import { evaluatePrintCondition } from './engine/conditions';
import { type PrintContext, resolveBinding, substitutePlaceholders } from './engine/fields';
import { autoFitFontSize } from './engine/geometry';
import { applyTextCase, fontFamilyWithFallbacks } from './engine/texts';
import { ItemsTableElement } from './ItemsTableElement';
import { PrintPicture } from './PrintPicture';
import { QrCode } from './QrCode';

interface LayoutElementProps {
  element: PrintElement;
  context: PrintContext;
  /** For the designer: shows placeholders for elements without content, which stay empty in print. */
  preview?: boolean;
}

/** The content of an element, which fills its box. */
export function LayoutElement({ element, context, preview = false }: LayoutElementProps) {
  const { style = {} } = element;
  switch (element.kind) {
    case 'text':
    case 'field':
    case 'signature':
    case 'pageNumber':
    case 'date':
      return <TextContent element={element} context={context} preview={preview} />;
    case 'image':
    case 'logo':
      return <PictureContent element={element} context={context} preview={preview} />;
    case 'table':
      return (
        <div style={{ ...boxStyle(style), overflow: 'visible' }}>
          <ItemsTableElement element={element} context={context} />
        </div>
      );
    case 'line': {
      const rule = `${element.thicknessMm ?? 0.3}mm solid ${style.borderColor || '#000'}`;
      const edge = element.direction === 'v' ? { borderLeft: rule } : { borderTop: rule };
      return <div style={{ boxSizing: 'border-box', width: '100%', height: '100%', ...edge }} />;
    }
    case 'box': {
      const border = borderOf(style) ?? '0.2mm solid #000';
      return <div style={{ ...boxStyle(style), border, borderRadius: radiusOf(style) }} />;
    }
    case 'qr': {
      const { binding, text = '' } = element;
      const value = (binding ? resolveBinding(binding, context) : text) || (preview ? 'preview' : '');
      return value ? (
        <div
          style={{
            boxSizing: 'border-box',
            width: '100%',
            height: '100%',
            padding: '0.5mm',
            background: '#fff',
          }}
        >
          <QrCode value={value} />
        </div>
      ) : null;
    }
    case 'barcode':
      return (
        <div style={boxStyle(style)}>
          <BarcodeElement element={element} context={context} />
        </div>
      );
    default:
      return null;
  }
}

const radiusOf = ({ radiusMm }: PrintElementStyle) => (radiusMm ? `${radiusMm}mm` : undefined);

function borderOf({ borderStyle, borderWidthMm = 0.2, borderColor }: PrintElementStyle): string | undefined {
  if (!borderStyle || borderStyle === 'none') return undefined;
  return `${borderWidthMm}mm ${borderStyle} ${borderColor || '#000'}`;
}

const boxStyle = (style: PrintElementStyle): CSSProperties => ({
  boxSizing: 'border-box',
  width: '100%',
  height: '100%',
  overflow: 'hidden',
  opacity: style.opacity,
  backgroundColor: style.backgroundColor || undefined,
  color: style.color || undefined,
  fontFamily: fontFamilyWithFallbacks(style.fontFamily),
  fontWeight: style.bold ? 700 : 400,
  fontStyle: style.italic ? 'italic' : undefined,
  textDecoration: style.underline ? 'underline' : undefined,
  textAlign: style.align,
  lineHeight: style.lineHeight ?? 1.25,
  letterSpacing: style.letterSpacingPt ? `${style.letterSpacingPt}pt` : undefined,
});

/** Common printers can't print smaller letters legibly. */
export const MIN_FONT_PX = 6;

const VERTICAL_ALIGNMENTS = { top: 'flex-start', middle: 'center', bottom: 'flex-end' } as const;

function TextContent({ element, context, preview }: Required<LayoutElementProps>) {
  const { kind, style = {} } = element;
  const text = substitutePlaceholders(sourceText(element, context), context);
  const isOneLine = style.wrap === false || style.overflowMode === 'clip';
  const isShrunkToFit = !isOneLine && (style.autoFit || style.overflowMode === 'shrink');
  const edge: CSSProperties =
    kind === 'signature'
      ? { borderTop: '0.3mm solid #000', paddingTop: '1mm' }
      : { border: borderOf(style), borderRadius: radiusOf(style) };
  return (
    <div
      style={{
        ...boxStyle(style),
        ...edge,
        display: 'flex',
        flexDirection: 'column',
        justifyContent: VERTICAL_ALIGNMENTS[style.valign ?? 'top'],
        fontSize: `${style.fontSizePt ?? 10}pt`,
      }}
    >
      <div
        data-whole={isShrunkToFit ? MIN_FONT_PX : undefined}
        style={{
          flex: 'none',
          fontSize: `${autoFitFontSize(element, text)}pt`,
          ...(isOneLine
            ? { whiteSpace: 'nowrap', overflow: 'hidden' }
            : { whiteSpace: 'pre-line', overflowWrap: 'anywhere' }),
        }}
      >
        {applyTextCase(text, style.textCase) || (preview && '{…}')}
      </div>
    </div>
  );
}

function sourceText(
  { text = '', contentWhen, contentThen, contentElse }: PrintElement,
  context: PrintContext,
) {
  if (!contentWhen) return text;
  return evaluatePrintCondition(contentWhen, context) ? (contentThen ?? '') : (contentElse ?? text);
}

function PictureContent({ element, context, preview }: Required<LayoutElementProps>) {
  const {
    kind,
    src,
    binding,
    fit,
    imgZoom = 1,
    imgPositionXPct = 50,
    imgPositionYPct = 50,
    style = {},
  } = element;
  const bound = binding && resolveBinding(binding, context);
  const address = resolveMediaUrl(src || bound || (kind === 'logo' ? context.settings.logoUrl : ''));
  if (!address) return preview ? <PicturePlaceholder word={kind} /> : null;
  return (
    <div style={{ ...boxStyle(style), borderRadius: radiusOf(style) }}>
      <PrintPicture
        src={address}
        style={{
          display: 'block',
          boxSizing: 'border-box',
          width: '100%',
          height: '100%',
          objectFit: fit ?? 'contain',
          objectPosition: `${imgPositionXPct}% ${imgPositionYPct}%`,
          transform: imgZoom > 0 && imgZoom !== 1 ? `scale(${imgZoom})` : undefined,
          border: borderOf(style),
          borderRadius: radiusOf(style),
        }}
      />
    </div>
  );
}

const PicturePlaceholder = ({ word }: { word: string }) => (
  <div
    style={{
      display: 'grid',
      placeItems: 'center',
      boxSizing: 'border-box',
      width: '100%',
      height: '100%',
      border: '0.3mm dashed #94a3b8',
      color: '#64748b',
      fontSize: '8pt',
    }}
  >
    {word}
  </div>
);
