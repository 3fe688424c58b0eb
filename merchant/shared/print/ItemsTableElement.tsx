import type { CSSProperties } from 'react';
import type { PrintElement } from '../../api/print/printLayout';
import { resolveMediaUrl } from '../../frame/client';
import { itemFieldValue, type PrintContext } from './engine/fields';
import { columnShares, isBreakable } from './engine/geometry';
import { fontFamilyWithFallbacks } from './engine/texts';
import { PrintPicture } from './PrintPicture';

/** The order's items, or those on this page if the table is split. */
export function ItemsTableElement({ element, context }: { element: PrintElement; context: PrintContext }) {
  const { columns = [], showHeader = true, rowOffset = 0, rowLimit, style = {} } = element;
  const items = context.order?.items ?? [];
  const rows = items.slice(rowOffset, rowLimit === undefined ? undefined : rowOffset + rowLimit);
  const cellStyle: CSSProperties = {
    border: `0.2mm solid ${style.borderColor ?? '#e5e7eb'}`,
    padding: `${style.rowPaddingMm ?? 1}mm 1.5mm`,
  };
  const shares = columnShares(columns);

  return (
    <table
      style={{
        width: '100%',
        borderCollapse: 'collapse',
        fontFamily: fontFamilyWithFallbacks(style.fontFamily),
        fontSize: `${style.fontSizePt ?? 9}pt`,
        color: style.color,
      }}
    >
      {showHeader && (
        <thead>
          <tr style={{ background: style.headerBg ?? '#f3f4f6', color: style.headerColor }}>
            {columns.map((column, index) => (
              <th
                // biome-ignore lint/suspicious/noArrayIndexKey: columns have no id, and two may show the same field
                key={index}
                style={{
                  ...cellStyle,
                  width: shares[index] && `${shares[index]}%`,
                  textAlign: column.align ?? 'left',
                  fontWeight: 600,
                }}
              >
                {column.label}
              </th>
            ))}
          </tr>
        </thead>
      )}
      <tbody>
        {rows.length === 0 && (
          <tr>
            <td colSpan={Math.max(1, columns.length)} style={{ ...cellStyle, color: '#999' }}>
              —
            </td>
          </tr>
        )}
        {rows.map((item, row) => (
          <tr key={item.id}>
            {columns.map(({ binding, align = 'left' }, index) => {
              const value = itemFieldValue(item, rowOffset + row, binding);
              const overflowWrap = isBreakable(binding) ? 'anywhere' : undefined;
              return (
                // biome-ignore lint/suspicious/noArrayIndexKey: see above
                <td key={index} style={{ ...cellStyle, textAlign: align, overflowWrap }}>
                  {binding === 'items.image' && value ? (
                    <PrintPicture
                      src={resolveMediaUrl(value) ?? value}
                      style={{
                        display: 'block',
                        margin: '0 auto',
                        maxWidth: '100%',
                        height: `${style.rowHeightMm ?? 8}mm`,
                        objectFit: 'contain',
                      }}
                    />
                  ) : (
                    value
                  )}
                </td>
              );
            })}
          </tr>
        ))}
      </tbody>
    </table>
  );
}
