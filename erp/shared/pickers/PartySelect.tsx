import { Anchor } from '@mantine/core';
import { useDebouncedValue } from '@mantine/hooks';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Link } from 'react-router';
import { isNativePlatform } from '../../../common/device/bridge';
import { findChoices } from '../../../common/office/choices/findChoices';
import { getChoices } from '../../../common/office/form/getChoices';
import { MIN_SEARCH_LENGTH, type Party, type PartyRole, partyQueries } from '../../api/parties';
import { useTranslation } from '../../frame/useTranslation';
import { IdSelect, type IdSelectProps } from './IdSelect';

interface PartySelectProps extends IdSelectProps {
  role?: PartyRole;
}

const asChoice = ({ id, name, phone }: Party) => ({
  id,
  value: id,
  label: phone ? `${name} · ${phone}` : name,
  otherName: name,
});

/** Selects a party. There may be thousands, so the service searches from the second letter on. */
export function PartySelect({ role, ...select }: PartySelectProps) {
  const [typed, setTyped] = useState('');
  const [debounced] = useDebouncedValue(typed, 250);
  /** The text on blur, which is searched without the debounce delay. */
  const [textOnBlur, setTextOnBlur] = useState('');
  const q = textOnBlur === typed ? typed : debounced;
  const [picked, setPicked] = useState<Party | null>(null);
  const parties = useQuery({
    ...partyQueries.list({ q }),
    placeholderData: keepPreviousData,
    // A missing party may have been added in another tab.
    refetchOnWindowFocus: true,
  });
  // Until there is a response, the typed text stays in the field, and the form isn't sent with the previous selection.
  const isAnswered = typed === q && parties.isSuccess && !parties.isPlaceholderData;
  const { all, field } = getChoices(parties, select.error);
  /**
   * Parties that are already cached. A single match among them needs no search, which would take longer than the next
   * keystrokes.
   */
  const cached = useQuery({ ...partyQueries.list(), enabled: false });
  const cachedParties = cached.data?.results ?? [];
  const hasRole = ({ roles }: Party) => !role || roles.includes(role);
  const cachedMatches = isAnswered ? [] : findChoices(cachedParties.filter(hasRole).map(asChoice), typed);
  const hasCachedMatch = cachedMatches.length === 1;
  const listedParty = [...all, picked].find((party) => party?.id === select.value);
  const loadedParty = useQuery({
    ...partyQueries.detail(select.value ?? 0),
    enabled: select.value !== null && parties.isSuccess && !listedParty,
  }).data;
  const selected = listedParty ?? loadedParty;
  return (
    <IdSelect
      nothingFoundMessage={<NobodyFound />}
      {...select}
      {...field}
      onBlurCapture={() => setTextOnBlur(typed)}
      choices={hasCachedMatch ? cachedMatches : all.filter(hasRole).map(asChoice)}
      chosen={selected && { value: selected.id, label: asChoice(selected).label }}
      onSearch={(text) => {
        // Another user may have added a party with the same name.
        if (text && !typed) void cached.refetch({ cancelRefetch: false });
        setTyped(text);
      }}
      loading={field.loading || (typed !== '' && !isAnswered && !hasCachedMatch)}
      isFound={isAnswered && q.trim().length >= MIN_SEARCH_LENGTH}
      onChange={(id) => {
        setPicked([...all, ...cachedParties].find((one) => one.id === id) ?? null);
        select.onChange(id);
      }}
    />
  );
}

/**
 * Links to the page for adding a party, as new customers aren't in the list yet. It opens in another tab, so that the
 * form's input is kept. The phone app has no tabs.
 */
function NobodyFound() {
  const { t } = useTranslation();
  return (
    <>
      {t('entries.create.nothingFoundParties')} ·{' '}
      <Anchor component={Link} to="/parties" target={isNativePlatform() ? undefined : '_blank'} inherit>
        {t('party.newParty')}
      </Anchor>
    </>
  );
}
