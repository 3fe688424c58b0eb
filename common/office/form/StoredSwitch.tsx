import { Loader, Switch, type SwitchProps } from '@mantine/core';

interface StoredSwitchProps extends Omit<SwitchProps, 'onChange'> {
  /** What the service has stored. */
  checked: boolean;
  onPress(checked: boolean): void;
  /** Its own change is being saved. */
  isPending?: boolean;
  /** Another change is being saved. It isn't dimmed then, as a page full of switches would flicker at each press. */
  isBlocked?: boolean;
}

/** A switch whose change is stored at once: it turns when the service has answered. */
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
