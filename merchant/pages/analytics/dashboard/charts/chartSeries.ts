/** The values at one point of the horizontal axis. */
export type ChartRow = Readonly<Record<string, string | number | boolean | null | undefined>>;

/** A series of values, recognizable by its form as well as its colour. */
export interface ChartSeries {
  /** The field of the rows that holds the values. */
  key: string;
  name: string;
  form: 'bar' | 'area' | 'line' | 'points';
  color: string;
  /** Pale colours get a darker edge on white. */
  edge?: string;
  /** Dashes and gaps in pixels, such as "4 4". */
  dashes?: string;
  opacity?: number;
  /** The right-hand axis has its own scale. */
  axis?: 'right';
  /** Colour of the axis labels, as a CSS variable if the dark theme needs another shade. */
  axisColor?: string;
  /** Formats a value in the tooltip. */
  format?: (value: number) => string;
}

export interface ReportChartProps {
  /** Shown before the legend, on the same line. */
  title?: string;
  /** The field of the rows that holds the labels of the horizontal axis. */
  place: string;
  rows: readonly ChartRow[];
  series: readonly ChartSeries[];
  height?: number;
  /** For many points: small, slanted axis labels. */
  isDense?: boolean;
}

/** 12500 becomes 12.5k: axes have little room. */
export function shortNumber(value: number): string {
  const size = Math.abs(value);
  const [unit, letter] = size >= 1e6 ? [1e6, 'm'] : size >= 1e3 ? [1e3, 'k'] : [1, ''];
  return `${Number((value / unit).toFixed(unit === 1 ? 2 : 1))}${letter}`;
}
