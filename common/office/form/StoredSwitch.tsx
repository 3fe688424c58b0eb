import { Loader, Switch, type SwitchProps } from '@mantine/core';

interface StoredSwitchProps extends Omit<SwitchProps, 'onChange'> {
  /** The stored value. */
  checked: boolean;
  onPress(checked: boolean): void;
  /** Its own change is being saved. */
  isPending?: boolean;
  /** Another change is being saved. The switch isn't dimmed then, or all switches would flicker at each click. */
  isBlocked?: boolean;
}

/** A switch that is saved at once. It only moves after the response. */
export function StoredSwitch({
  checked,
  onPress,
  isPending = false,
  isBlocked = isPending,
  ...others
}: StoredSwitchProps) {
  return (
    <Switch
      {...others}
      checked={checked}
      // Unlike `disabled` this keeps the focus.
      aria-disabled={isBlocked || undefined}
      aria-busy={isPending || undefined}
      thumbIcon={isPending ? <Loader size={10} /> : undefined}
      onChange={(event) => !isBlocked && onPress(event.currentTarget.checked)}
    />
  );
}
