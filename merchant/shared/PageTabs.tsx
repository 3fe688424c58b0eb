import { ScrollStrip } from '../../common/office/ScrollStrip';
import classes from './PageTabs.module.css';
import boardTabs from './table/boardTabs.module.css';

interface PageTabsProps<Name extends string> {
  /** The accessible name of the tabs. */
  label: string;
  names: readonly Name[];
  text(name: NoInfer<Name>): string;
  value: NoInfer<Name>;
  onChange(name: NoInfer<Name>): void;
}

/**
 * The tabs of a page, in one line that scrolls horizontally. To choose a value or a filter, use a segmented control.
 */
export const PageTabs = <Name extends string>({
  label,
  names,
  text,
  value,
  onChange,
}: PageTabsProps<Name>) => (
  <nav className={classes.tabs} aria-label={label}>
    <ScrollStrip tolerance={4} current={value} hasQuietArrows>
      {names.map((name) => (
        <button
          key={name}
          type="button"
          className={boardTabs.tab}
          aria-current={name === value || undefined}
          onClick={() => onChange(name)}
        >
          {text(name)}
        </button>
      ))}
    </ScrollStrip>
  </nav>
);
