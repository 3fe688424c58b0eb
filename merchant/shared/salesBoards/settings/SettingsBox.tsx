import { type ReactNode, useId } from 'react';
import classes from './SettingsBox.module.css';

interface SettingsBoxProps {
  title: string;
  /** The maximum height of the content in pixels, before it scrolls. */
  height?: number;
  children: ReactNode;
}

/** A section of a settings drawer. */
export function SettingsBox({ title, height, children }: SettingsBoxProps) {
  const titleId = useId();
  return (
    <section className={classes.box} aria-labelledby={titleId}>
      <h3 id={titleId} className={classes.title}>
        {title}
      </h3>
      {height ? (
        <div className={classes.list} style={{ maxHeight: height }}>
          {children}
        </div>
      ) : (
        children
      )}
    </section>
  );
}
