/** One row for each place on the horizontal axis. */
export type ChartRow = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** One line of values in a chart, told apart by its form as well as its colour. */
export interface ChartSeries {
  /** The field of the rows. */
  key: string;
  name: string;
  form: 'bar' | 'area' | 'line' | 'points';
  color: string;
  /** Pale colours get a darker edge on white. */
  edge?: string;
  /** Dashes and gaps in pixels, such as "4 4". */
  dashes?: string;
  opacity?: number;
  /** The right-hand axis has a scale of its own. */
  axis?: 'right';
  /** The axis is written in the series' colour; in dark another shade may be needed: a colour of the stylesheet. */
  axisColor?: string;
  /** How the tip writes a value. */
  format?: (value: number) => string;
}

export interface ReportChartProps {
  /** Stands before the legend, on its line. */
  title?: string;
  /** The field of the rows that names each place on the horizontal axis. */
  place: string;
  rows: readonly ChartRow[];
  series: readonly ChartSeries[];
  height?: number;
  /** For many places: small names that lean. */
  isDense?: boolean;
}

/** 12500 becomes 12.5k: axes have little room. */
export function shortNumber(value: number): string {
  const size = Math.abs(value);
  const [unit, letter] = size >= 1e6 ? [1e6, 'm'] : size >= 1e3 ? [1e3, 'k'] : [1, ''];
  return `${Number((value / unit).toFixed(unit === 1 ? 2 : 1))}${letter}`;
}
