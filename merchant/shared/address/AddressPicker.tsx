import {
  ActionIcon,
  Combobox,
  Group,
  Stack,
  TextInput,
  Tooltip,
  useCombobox,
  useDirection,
} from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import IconChevronUp from '@tabler/icons-react/icons/IconChevronUp';
import IconMapPin from '@tabler/icons-react/icons/IconMapPin';
import { type KeyboardEvent, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useFieldValidity } from '../../../common/office/form/useFieldValidity';
import { getAddressSearchIndex, searchAddressOptions } from '../../api/geo/addressSearch';
import { repairAddress } from '../../api/geo/cascade';
import { type AddressValue, formatAddressTrail } from '../../api/orders/addresses';
import { AddressBackHeader } from './AddressBackHeader';
import { AddressFieldGrid } from './AddressFieldGrid';
import { ADDRESS_DROPDOWN_PROPS, type AddressLabels, DROPDOWN_SCROLL_MARGIN } from './addressFields';
import { type BrowsePath, type ChoiceGroup, listChoices, oneLevelUp, pathTrail } from './browseAddress';

interface AddressPickerProps {
  value: AddressValue;
  /** Receives the complete new value. Also called when an incomplete or outdated value was repaired automatically. */
  onChange: (value: AddressValue) => void;
  labels: AddressLabels;
  disabled?: boolean;
  error?: string | undefined;
}

/**
 * A field that finds an address by search or by browsing the levels. The levels can be shown as separate fields, too.
 */
export function AddressPicker({ value, onChange, labels, disabled = false, error }: AddressPickerProps) {
  const [showsFields, fields] = useDisclosure();
  const toggleLabel = showsFields ? labels.hideFields : labels.showFields;

  const { division, district, cityCorporation, thana, union } = value;
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the address changes, not on each render
  useEffect(() => {
    const repaired = repairAddress(value);
    if (repaired) onChange(repaired);
  }, [division, district, cityCorporation, thana, union]);

  return (
    <Stack gap="sm" onClick={({ target }) => target instanceof HTMLInputElement && showWithList(target)}>
      <Group data-ends-level align="flex-end" gap="xs" wrap="nowrap">
        <AddressSearch value={value} onChange={onChange} labels={labels} disabled={disabled} error={error} />
        <Tooltip label={toggleLabel}>
          <ActionIcon
            variant="default"
            aria-label={toggleLabel}
            aria-expanded={showsFields}
            disabled={disabled}
            onClick={fields.toggle}
          >
            {showsFields ? (
              <IconChevronUp size={18} stroke={1.6} />
            ) : (
              <IconChevronDown size={18} stroke={1.6} />
            )}
          </ActionIcon>
        </Tooltip>
      </Group>
      {showsFields && (
        <AddressFieldGrid value={value} onChange={onChange} labels={labels} disabled={disabled} />
      )}
    </Stack>
  );
}

/** Only after the click, as a field that moves under the mouse button would miss it. */
const showWithList = (field: HTMLInputElement) => field.scrollIntoView({ block: 'nearest' });

function AddressSearch({ value, onChange, labels, disabled, error }: AddressPickerProps) {
  const { t } = useTranslation();
  const isRtl = useDirection().dir === 'rtl';
  const trail = formatAddressTrail(value);
  /** Null while the field shows the chosen address. */
  const [typed, setTyped] = useState<string | null>(null);
  const [path, setPath] = useState<BrowsePath>({});
  const list = useCombobox({
    onDropdownClose() {
      list.resetSelectedOption();
      setPath({});
    },
  });

  const text = typed ?? trail;
  const searches = text.trim() !== '' && text !== trail;
  const groups: ChoiceGroup[] = !list.dropdownOpened
    ? []
    : searches
      ? [{ choices: searchAddressOptions(text).map((option, index) => ({ id: String(index), ...option })) }]
      : listChoices(path);

  const isEmpty = groups.every((group) => group.choices.length === 0);
  // Text without a chosen place blocks the form: the first match may be wrong, and the previous address is outdated.
  const unread = useFieldValidity(list.targetRef, searches && isEmpty);

  // Enter picks the first option of a search or a lower level. If the list has only been opened, it submits the form.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the list changes
  useEffect(() => {
    if (searches || path.division) list.selectFirstOption();
    else list.resetSelectedOption();
  }, [text, path, list.dropdownOpened]);

  // The address was changed by the fields below, or by loading a customer.
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs when the address changes
  useEffect(() => {
    if (document.activeElement !== list.targetRef.current) setTyped(null);
  }, [trail]);

  function open() {
    // Building the index takes a moment, which shouldn't delay the first letter.
    (window.requestIdleCallback ?? setTimeout)(getAddressSearchIndex);
    list.openDropdown();
  }

  function choose(id: string) {
    const choice = groups.flatMap((group) => group.choices).find((each) => each.id === id);
    if (!choice) return;
    if ('path' in choice) return setPath(choice.path);
    onChange(choice.value);
    stop();
  }

  function stop() {
    setTyped(null);
    list.closeDropdown();
  }

  /** Prevents Enter from submitting the previous address. If the field was emptied, that address is shown again. */
  function preventSubmit(event: KeyboardEvent) {
    if (event.key !== 'Enter' || typed === null || list.getSelectedOptionIndex() !== -1) return;
    event.preventDefault();
    if (!searches) stop();
  }

  function goBack(event: KeyboardEvent) {
    if (!path.division || event.key !== (isRtl ? 'ArrowRight' : 'ArrowLeft')) return;
    event.preventDefault();
    setPath(oneLevelUp(path));
  }

  return (
    <Combobox store={list} onOptionSubmit={choose} {...ADDRESS_DROPDOWN_PROPS}>
      <Combobox.Target withExpandedAttribute>
        <TextInput
          flex={1}
          styles={DROPDOWN_SCROLL_MARGIN}
          leftSection={<IconMapPin size={16} stroke={1.6} />}
          label={labels.search}
          placeholder={labels.search}
          value={text}
          disabled={disabled}
          error={error || (searches && !list.dropdownOpened && t('orders.placeNotChosen'))}
          autoComplete="off"
          {...unread}
          data-searched={typed === null ? 'chosen' : 'typed'}
          onChange={(event) => {
            setTyped(event.currentTarget.value);
            setPath({});
            list.openDropdown();
          }}
          onFocus={open}
          onClick={open}
          onBlur={() => (searches ? list.closeDropdown() : stop())}
          onKeyDown={(event) => {
            if (event.key === 'Escape') stop();
            preventSubmit(event);
            goBack(event);
          }}
        />
      </Combobox.Target>
      <Combobox.Dropdown hidden={isEmpty && !searches}>
        {path.division && (
          <AddressBackHeader
            label={labels.back}
            trail={pathTrail(path)}
            onBack={() => setPath(oneLevelUp(path))}
          />
        )}
        <Combobox.Options mah={260} style={{ overflowY: 'auto' }} aria-label={labels.search}>
          {isEmpty && <Combobox.Empty>{t('orders.noSuchPlace')}</Combobox.Empty>}
          {groups.map(({ title, choices }) => (
            <Combobox.Group key={title ?? 'all'} label={title && labels[title]}>
              {choices.map((choice) => (
                <Combobox.Option key={choice.id} value={choice.id}>
                  {choice.label}
                </Combobox.Option>
              ))}
            </Combobox.Group>
          ))}
        </Combobox.Options>
      </Combobox.Dropdown>
    </Combobox>
  );
}
