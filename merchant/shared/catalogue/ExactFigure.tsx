import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import IconCircleOff from '@tabler/icons-react/icons/IconCircleOff';
import { Ltr } from '../../../common/office/Ltr';
import classes from './ExactFigure.module.css';

interface FigureProps {
  /** A decimal string from the service. */
  value: string;
  strong?: boolean;
  /** Marks stock that is low or used up. */
  mark?: 'low' | 'none' | undefined;
  /** Colours the difference that a count has found: more or less than expected. */
  tone?: 'more' | 'less' | undefined;
}

/** A number exactly as the service sent it, with dimmed trailing zeros. */
export function ExactFigure({ value, strong = false, mark, tone }: FigureProps) {
  const [, significant = value, zeros = ''] = /^(-?\d+(?:\.\d*[1-9])?)(\.?0*)$/.exec(value) ?? [];
  const Sign = mark === 'low' ? IconAlertTriangle : IconCircleOff;
  return (
    <span className={classes.figure} data-strong={strong || undefined} data-mark={mark} data-tone={tone}>
      {/* Outside of `Ltr`, or the digits wouldn't be aligned on right-to-left pages. */}
      {mark && <Sign size={14} stroke={1.8} aria-hidden />}
      <Ltr>
        <span>{significant}</span>
        {zeros && <span className={classes.zeros}>{zeros}</span>}
      </Ltr>
    </span>
  );
}
