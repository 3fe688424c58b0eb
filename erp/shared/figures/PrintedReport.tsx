import type { CSSProperties, ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { usePrinting } from '../../../common/office/usePrinting';
import { useToday } from '../../../common/values/useToday';
import type { Company } from '../../api/administration/companies';
import { useTranslation } from '../../frame/useTranslation';
import { CompanyAvatar } from '../companies/CompanyAvatar';
import { useOpenCompany } from '../companies/useOpenCompany';
import { formatPrintedAmount, maxDecimals } from './decimals';
import { type FigureColumn, shownAmount } from './figureColumn';
import classes from './PrintedReport.module.css';

interface PaperProps {
  title: string;
  /** The date range of the report. */
  period: string;
  children: ReactNode;
}

/** The printed version of a report. Replaces the page while the browser prints. */
export function PrintedReport(props: PaperProps) {
  const company = useOpenCompany();
  const isPrinting = usePrinting();
  return createPortal(
    <article className={isPrinting ? classes.paper : undefined} hidden={!isPrinting}>
      <header>
        {/* Always rendered, as Safari doesn't print images that are only added when printing starts. */}
        <CompanyAvatar company={company} size={44} />
        {isPrinting && <Letterhead company={company} />}
      </header>
      {isPrinting && <Sheet currency={company?.base_currency ?? 'BDT'} {...props} />}
    </article>,
    document.body,
  );
}

/**
 * Not in the stylesheet, where it would apply to everything that is printed. A named page would avoid this, but takes
 * browsers four times as long.
 */
const PAGE = `@page {
  size: A4;
  margin: 16mm 16mm 18mm;
  @bottom-right { color: #444; font-size: 9pt; content: counter(page) " / " counter(pages) }
}`;

function Letterhead({ company }: { company: Company | undefined }) {
  const contacts = [
    company?.bin_vat && `BIN ${company.bin_vat}`,
    company?.tin && `TIN ${company.tin}`,
    company?.mobile,
  ].filter(Boolean);
  return (
    <div>
      <b dir="auto">{company?.legal_name || company?.name}</b>
      {company?.address && <div>{company.address}</div>}
      {contacts.length > 0 && <div>{contacts.join(' · ')}</div>}
    </div>
  );
}

function Sheet({ title, period, currency, children }: PaperProps & { currency: string }) {
  const { t } = useTranslation();
  return (
    <>
      <style>{PAGE}</style>
      <h1>{title}</h1>
      <p>
        <bdi>{period}</bdi> · {currency}
      </p>
      {children}
      <footer>
        <div>{t('reports.paper.preparedBy')}</div>
        <div>{t('reports.paper.checkedBy')}</div>
        <div>{t('reports.paper.approvedBy')}</div>
      </footer>
      <small>{t('reports.paper.printed', { date: useToday() })}</small>
    </>
  );
}

interface PaperTableProps<Row> {
  columns: readonly FigureColumn<Row>[];
  rows: readonly Row[];
  /** The totals by column key. */
  totals?: Readonly<Record<string, string>>;
}

/**
 * Rows with column headings that are repeated on every sheet. A ledger may have hundreds of sheets, and browsers take
 * several times as long for table cells: so the table has a single row, which contains plain lines.
 */
export function PrintedTable<Row extends object>({ columns, rows, totals }: PaperTableProps<Row>) {
  const { t } = useTranslation();
  const printed = columns.filter(({ isPrinted = true }) => isPrinted);
  const columnDecimals = printed.map(({ amount }) => (amount ? maxDecimals(rows, amount) : 0));
  const decimals = Math.max(
    2,
    ...columnDecimals.filter((_, index) => !printed[index]?.isQuantity),
    totals ? maxDecimals(Object.values(totals), (total) => total) : 0,
  );
  const amounts = printed.filter(({ amount }) => amount).length;
  const codes = printed.filter(({ isCode }) => isCode).length;
  const textWidth = `calc((100% - ${amounts * 29 + codes * 21}mm) / ${printed.length - amounts - codes})`;
  const line = (text: (column: FigureColumn<Row>, index: number) => ReactNode) =>
    printed.map((column, index) => (
      <span key={column.key} data-amount={column.amount && true} data-code={column.isCode}>
        {text(column, index)}
      </span>
    ));
  return (
    <table className={classes.table} style={{ '--free': textWidth } as CSSProperties}>
      <thead>
        <tr>
          <th>
            <div className={classes.line}>{line(({ head }) => head)}</div>
          </th>
        </tr>
      </thead>
      <tbody>
        <tr>
          <td>
            {rows.map((row, rowIndex) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a report's rows have no ids of their own
              <div key={rowIndex} className={classes.line}>
                {line((column, index) =>
                  column.amount
                    ? formatPrintedAmount(
                        shownAmount(column, row),
                        column.isQuantity ? columnDecimals[index] : decimals,
                      )
                    : column.text?.(row),
                )}
              </div>
            ))}
            {totals && (
              <div className={`${classes.line} ${classes.total}`}>
                {line(({ key }, index) => {
                  const total = totals[key];
                  return total === undefined
                    ? index === 0 && t('common.field.total')
                    : formatPrintedAmount(total, decimals);
                })}
              </div>
            )}
          </td>
        </tr>
      </tbody>
    </table>
  );
}

export interface PrintedSection {
  title: string;
  rows: readonly { name: string; amount: string }[];
  total: string;
}

/** Items in the inner column, totals in the outer one, and the result below. */
export function PrintedSums({
  sections,
  result,
}: {
  sections: readonly PrintedSection[];
  result?: { name: string; amount: string };
}) {
  const { t } = useTranslation();
  const amounts = sections.flatMap(({ rows }) => rows.map(({ amount }) => amount));
  const decimals = Math.max(
    2,
    maxDecimals(amounts, (amount) => amount),
  );
  return (
    <table className={classes.sums}>
      {sections.map(({ title, rows, total }) => (
        <tbody key={title}>
          <tr>
            <th colSpan={3}>{title}</th>
          </tr>
          {rows.map(({ name, amount }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a report's rows have no ids of their own
            <tr key={index} className={classes.item}>
              <td>{name}</td>
              <td data-amount>{formatPrintedAmount(amount, decimals)}</td>
              <td />
            </tr>
          ))}
          <tr className={classes.sum}>
            <td>{t('reports.paper.totalOf', { name: title })}</td>
            <td />
            <td data-amount>{formatPrintedAmount(total, decimals)}</td>
          </tr>
        </tbody>
      ))}
      {result && (
        <tbody>
          <tr className={classes.result}>
            <td>{result.name}</td>
            <td />
            <td data-amount>
              <span className={classes.answer}>{formatPrintedAmount(result.amount, decimals)}</span>
            </td>
          </tr>
        </tbody>
      )}
    </table>
  );
}
