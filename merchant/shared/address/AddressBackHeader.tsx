import { UnstyledButton } from '@mantine/core';

interface AddressBackHeaderProps {
  label: string;
  /** The places chosen so far. */
  trail: string;
  onBack: () => void;
}

/** Heads every list below the first and leads one level up. */
export function AddressBackHeader({ label, trail, onBack }: AddressBackHeaderProps) {
  return (
    <UnstyledButton
      w="100%"
      px="sm"
      py={6}
      fz="xs"
      c="dimmed"
      // The arrow key does it too; the focus stays in the search field.
      tabIndex={-1}
      aria-label={label}
      onMouseDown={(event) => event.preventDefault()}
      onClick={onBack}
    >
      ‹ {trail}
    </UnstyledButton>
  );
}
