import { useReducedMotion } from '@mantine/hooks';
import {
  Area,
  Bar,
  CartesianGrid,
  ComposedChart,
  Line,
  ResponsiveContainer,
  Tooltip,
  XAxis,
  YAxis,
} from 'recharts';
import classes from './Chart.module.css';
import { ChartTip } from './ChartTip';
import { type ChartSeries, type ReportChartProps, shortNumber } from './chartSeries';

/** Height of the horizontal axis with its labels. */
const axisHeight = (isDense?: boolean) => (isDense ? 50 : 30);

/** The plot of a chart. It runs from left to right, also in RTL languages. */
export default function ReportPlot({
  place: axisKey,
  rows,
  series,
  height = 300,
  isDense,
}: Omit<ReportChartProps, 'title'>) {
  const hasReducedMotion = useReducedMotion();
  const axes = [...new Set(series.map(({ axis }) => axis ?? 'left'))];
  const ticks = { fontSize: isDense ? 10 : 12, fill: 'var(--crm-muted)' };
  const axisColor = (side: string) =>
    series.find(({ axis, axisColor }) => (axis ?? 'left') === side && axisColor)?.axisColor;
  return (
    <div dir="ltr" className={classes.plot}>
      <ResponsiveContainer width="100%" height={height}>
        <ComposedChart
          data={numbersOf(rows, series, axisKey)}
          margin={{ top: 10, right: 10, bottom: 0, left: 0 }}
        >
          <CartesianGrid vertical={false} strokeDasharray="3 3" stroke="var(--chart-grid)" />
          <XAxis
            dataKey={axisKey}
            tick={ticks}
            tickLine={false}
            axisLine={false}
            height={axisHeight(isDense)}
            {...(isDense && { angle: -30, textAnchor: 'end' })}
          />
          {axes.map((side) => (
            <YAxis
              key={side}
              yAxisId={side}
              orientation={side}
              width={44}
              tick={{ ...ticks, fill: axisColor(side) ?? ticks.fill }}
              tickFormatter={shortNumber}
              tickLine={false}
              axisLine={false}
            />
          ))}
          <Tooltip
            content={({ active, label, payload }) => (
              <ChartTip isShown={active} title={label} row={payload[0]?.payload} series={series} />
            )}
            cursor={{ stroke: 'var(--crm-muted)', strokeWidth: 1, fill: 'transparent' }}
            // At the bottom, where the tooltip covers bars instead of lines.
            position={{ y: 0 }}
            wrapperStyle={{ top: 'auto', bottom: axisHeight(isDense) + 8, zIndex: 1 }}
            isAnimationActive={false}
          />
          {series.map((one) => drawSeries(one, !hasReducedMotion))}
        </ComposedChart>
      </ResponsiveContainer>
    </div>
  );
}

function drawSeries(
  { key, name, form, color, edge, dashes, opacity, axis }: ChartSeries,
  isAnimated: boolean,
) {
  const common = {
    dataKey: key,
    name,
    yAxisId: axis ?? 'left',
    isAnimationActive: isAnimated,
    animationDuration: 400,
  };
  const edged = { '--series-edge': edge ?? color } as React.CSSProperties;
  if (form === 'bar') {
    return (
      <Bar
        key={key}
        {...common}
        className={classes.bar}
        style={edged}
        fill={color}
        radius={[3, 3, 0, 0]}
        maxBarSize={24}
      />
    );
  }
  if (form === 'area') {
    return (
      <Area
        key={key}
        {...common}
        type="monotone"
        className={edge && classes.edged}
        style={edged}
        stroke={color}
        strokeWidth={2}
        fill={color}
        fillOpacity={0.1}
      />
    );
  }
  if (form === 'points') {
    return (
      <Line
        key={key}
        {...common}
        stroke="none"
        dot={{ r: 5, fill: color, stroke: 'none' }}
        activeDot={false}
        isAnimationActive={false}
      />
    );
  }
  return (
    <Line
      key={key}
      {...common}
      type="monotone"
      className={edge ? classes.edged : classes.halo}
      style={edged}
      stroke={color}
      strokeWidth={dashes ? 2 : 2.5}
      strokeOpacity={opacity}
      strokeDasharray={dashes}
      // The draw-in animation doesn't work for dashed lines.
      isAnimationActive={isAnimated && !dashes}
      dot={false}
    />
  );
}

/** Converts the amounts from strings to numbers. Missing values become gaps in the line. */
const numbersOf = (rows: ReportChartProps['rows'], series: readonly ChartSeries[], axisKey: string) =>
  rows.map((row) =>
    Object.fromEntries([
      [axisKey, row[axisKey]],
      ...series.map(({ key }) => [key, row[key] == null ? undefined : Number(row[key])]),
    ]),
  );
