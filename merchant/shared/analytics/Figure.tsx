import classes from './Figure.module.css';

interface FigureProps {
  /** As the service sends it, or already formatted. */
  value: string | number | null | undefined;
  strong?: boolean;
}

/** An amount with dimmed decimals, so that 2184350.0000 reads as 2184350. Negative amounts are red. */
export function Figure({ value, strong = false }: FigureProps) {
  const text = String(value ?? '');
  const [, whole = text, decimals = ''] = /^(.*?)(\.\d{4}|\.00)$/.exec(text) ?? [];
  return (
    <bdi
      dir="ltr"
      className={classes.figure}
      data-strong={strong || undefined}
      data-loss={/^(৳ ?)?-/.test(text) || undefined}
    >
      {whole}
      {decimals && <span className={classes.decimals}>{decimals}</span>}
    </bdi>
  );
}
