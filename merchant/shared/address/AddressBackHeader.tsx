import { UnstyledButton } from '@mantine/core';

interface AddressBackHeaderProps {
  label: string;
  /** The places chosen so far. */
  trail: string;
  onBack: () => void;
}

/** The header of every list below the first level. Goes back one level. */
export function AddressBackHeader({ label, trail, onBack }: AddressBackHeaderProps) {
  return (
    <UnstyledButton
      w="100%"
      px="sm"
      py={6}
      fz="xs"
      c="dimmed"
      // The focus stays in the search field, where the arrow key does the same.
      tabIndex={-1}
      aria-label={label}
      onMouseDown={(event) => event.preventDefault()}
      onClick={onBack}
    >
      ‹ {trail}
    </UnstyledButton>
  );
}
