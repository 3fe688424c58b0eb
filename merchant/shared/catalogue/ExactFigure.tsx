import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import IconCircleOff from '@tabler/icons-react/icons/IconCircleOff';
import { Ltr } from '../../../common/office/Ltr';
import classes from './ExactFigure.module.css';

interface FigureProps {
  /** The service's decimal text. */
  value: string;
  strong?: boolean;
  /** Marks stock that runs out, or has run out. */
  mark?: 'low' | 'none' | undefined;
  /** Colours a difference that was counted: more or less than there should be. */
  tone?: 'more' | 'less' | undefined;
}

/** A figure exactly as the service sent it; closing zeros step back. */
export function ExactFigure({ value, strong = false, mark, tone }: FigureProps) {
  const [, told = value, zeros = ''] = /^(-?\d+(?:\.\d*[1-9])?)(\.?0*)$/.exec(value) ?? [];
  const Sign = mark === 'low' ? IconAlertTriangle : IconCircleOff;
  return (
    <span className={classes.figure} data-strong={strong || undefined} data-mark={mark} data-tone={tone}>
      {/* Outside the digits, or they wouldn't lie below each other on right-to-left pages. */}
      {mark && <Sign size={14} stroke={1.8} aria-hidden />}
      <Ltr>
        <span>{told}</span>
        {zeros && <span className={classes.zeros}>{zeros}</span>}
      </Ltr>
    </span>
  );
}
