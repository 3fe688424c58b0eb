import { Menu, type MenuProps } from '@mantine/core';
import { type ReactNode, useRef, useState } from 'react';
import classes from './RowMenu.module.css';

interface RowMenuProps extends Pick<MenuProps, 'width'> {
  label: ReactNode;
  className?: string;
  disabled?: boolean;
  /** On hover and focus, such as to prefetch what the menu shows. */
  onApproach?: () => void;
  /** The menu's items, only rendered while it is open. */
  children: () => ReactNode;
}

/** A button with a menu for the rows of long tables: the menu is only mounted while it is open. */
export function RowMenu({ label, className, disabled, onApproach, children, ...menu }: RowMenuProps) {
  const button = useRef<HTMLButtonElement>(null);
  const [opened, setOpened] = useState(false);

  function change(open: boolean) {
    setOpened(open);
    if (!open) button.current?.focus({ preventScroll: true });
  }

  return (
    <span className={classes.place}>
      <button
        ref={button}
        type="button"
        className={className}
        disabled={disabled}
        aria-haspopup="menu"
        aria-expanded={opened}
        onPointerEnter={onApproach}
        onFocus={onApproach}
        onClick={(event) => {
          event.stopPropagation();
          change(!opened);
        }}
      >
        {label}
      </button>
      {opened && (
        // biome-ignore lint/a11y/noStaticElementInteractions lint/a11y/useKeyWithClickEvents: keeps clicks in the menu from the row
        <span onClick={(event) => event.stopPropagation()}>
          <Menu opened onChange={change} position="bottom-end" {...menu}>
            <Menu.Target>
              <span className={classes.anchor} />
            </Menu.Target>
            <Menu.Dropdown>{children()}</Menu.Dropdown>
          </Menu>
        </span>
      )}
    </span>
  );
}
