import { Loader, Switch, type SwitchProps } from '@mantine/core';

interface StoredSwitchProps extends Omit<SwitchProps, 'onChange'> {
  /** What the service has stored. */
  checked: boolean;
  onPress(checked: boolean): void;
  /** Whether its own change is on the way. */
  isPending?: boolean;
  /** While another change is. It doesn't fade: a page full of switches would flicker at each press. */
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
      // Unlike "disabled" this leaves the keyboard's place alone.
      aria-disabled={isBlocked || undefined}
      aria-busy={isPending || undefined}
      thumbIcon={isPending ? <Loader size={10} /> : undefined}
      onChange={(event) => !isBlocked && onPress(event.currentTarget.checked)}
    />
  );
}
