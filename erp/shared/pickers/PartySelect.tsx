import { Anchor } from '@mantine/core';
import { useDebouncedValue } from '@mantine/hooks';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Link } from 'react-router';
import { isNativePlatform } from '../../../common/bridge';
import { offered } from '../../../common/office/form/offered';
import { type Party, type PartyRole, partyQueries, SEARCH_FROM } from '../../api/parties';
import { useTranslation } from '../../frame/useTranslation';
import { IdSelect, type IdSelectProps } from './IdSelect';

interface PartySelectProps extends IdSelectProps {
  role?: PartyRole;
  /** The whole record, for forms that take terms or limits from it. */
  onPick?(party: Party | null): void;
}

/** Customers, vendors and the like. There may be thousands, so the service searches from the second letter on. */
export function PartySelect({ role, onPick, ...select }: PartySelectProps) {
  const [typed, setTyped] = useState('');
  const [q] = useDebouncedValue(typed, 250);
  const parties = useQuery({
    ...partyQueries.list({ q }),
    placeholderData: keepPreviousData,
    // Whoever was missing may have been added in another tab.
    refetchOnWindowFocus: true,
  });
  const isSearched = typed === q && q.trim().length >= SEARCH_FROM && !parties.isPlaceholderData;
  const { all: found, field } = offered(parties, select.error);
  const isFound = found.some(({ id }) => id === select.value);
  const chosen = useQuery({
    ...partyQueries.detail(select.value ?? 0),
    enabled: select.value !== null && parties.isSuccess && !isFound,
  }).data;
  const suitable = found.filter(({ id, roles }) => id === select.value || !role || roles.includes(role));
  const all = chosen && !isFound && chosen.id === select.value ? [chosen, ...suitable] : suitable;
  const choices = all.map(({ id, name, phone }) => ({ id, label: phone ? `${name} · ${phone}` : name }));
  return (
    <IdSelect
      nothingFoundMessage={<NobodyFound />}
      {...select}
      {...field}
      choices={choices}
      // The field also shows what was picked, which nobody searches for.
      onSearchChange={(text) => setTyped(choices.some(({ label }) => label === text) ? '' : text)}
      onChange={(id) => {
        select.onChange(id);
        onPick?.(all.find((party) => party.id === id) ?? null);
      }}
      // What the service has found may match by another spelling; until then Enter must not take somebody else, and at no
      // time who was chosen before.
      {...(isSearched && {
        filter: ({ options, limit }) => options.slice(all.length - suitable.length, limit),
      })}
    />
  );
}

/**
 * New books are empty, and new customers are in none. What was typed here waits while they are added in another tab; the
 * phone app has one page at a time.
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
