import { Button, Input, SegmentedControl, SimpleGrid, Stack, TextInput } from '@mantine/core';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useSearchParams } from 'react-router';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import { SearchSelect } from '../../../common/office/choices/SearchSelect';
import { getChoices } from '../../../common/office/form/getChoices';
import { ignoreHeldEnter } from '../../../common/office/form/ignoreHeldEnter';
import { PageCard } from '../../../common/office/PageCard';
import { type DialerCall, dialerChanges, dialerQueries, type NewCall } from '../../api/inbox/dialer';
import { parseRecordId } from '../../shared/parseRecordId';

const EMPTY = {
  mode: 'progressive' as NewCall['mode'],
  phone: '',
  order: '',
  member: '',
  campaign: null as string | null,
};

/** Builds the request. If several targets are given, the service decides whom to call. */
function newCall({ mode, phone, order, member, campaign }: typeof EMPTY): NewCall {
  return {
    mode,
    ...(phone.trim() && { phone: phone.trim() }),
    ...(order.trim() && { order_id: parseRecordId(order) }),
    ...(member.trim() && { list_member_id: parseRecordId(member) }),
    ...(campaign !== null && { campaign_id: Number(campaign) }),
    ...(mode === 'preview' && { auto_dial: false }),
  };
}

interface NewCallFormProps {
  /** Highlights the button while there is no current call. */
  isMain: boolean;
  onStarted(call: DialerCall): void;
}

export function NewCallForm({ isMain, onStarted }: NewCallFormProps) {
  const { t } = useTranslation();
  const [form, setForm] = useState(EMPTY);
  const set = (changes: Partial<typeof EMPTY>) => setForm((now) => ({ ...now, ...changes }));
  const campaigns = getChoices(useQuery(dialerQueries.campaigns()));
  const start = useChange(dialerChanges.start, { onDone: onStarted });

  // Call lists link to this page with the member to call in the URL.
  const named = useSearchParams()[0].get('list_member_id');
  const [taken, setTaken] = useState<string | null>(null);
  if (named !== taken) {
    setTaken(named);
    if (named) set({ member: named });
  }

  const isComplete = [form.phone, form.order, form.member].some((text) => text.trim());
  return (
    <PageCard title={t('dialer.originate')}>
      <form
        onKeyDown={ignoreHeldEnter}
        onSubmit={(event) => {
          event.preventDefault();
          if (isComplete) start.press(newCall(form));
        }}
      >
        <Stack gap="sm">
          <Input.Wrapper label={t('dialer.mode')} labelElement="div">
            <SegmentedControl
              fullWidth
              // Wraps long labels on phones, as in Arabic.
              styles={{ label: { whiteSpace: 'normal' } }}
              aria-label={t('dialer.mode')}
              data={[
                { value: 'progressive', label: t('dialer.modeProgressive') },
                { value: 'preview', label: t('dialer.modePreview') },
              ]}
              value={form.mode}
              onChange={(mode) => set({ mode: mode as NewCall['mode'] })}
            />
          </Input.Wrapper>
          <TextInput
            type="tel"
            dir="ltr"
            label={t('dialer.phone')}
            value={form.phone}
            onChange={(event) => set({ phone: event.currentTarget.value })}
          />
          <SimpleGrid cols={2} spacing="sm">
            <TextInput
              dir="ltr"
              inputMode="numeric"
              label={t('dialer.orderId')}
              value={form.order}
              onChange={(event) => set({ order: event.currentTarget.value })}
            />
            <TextInput
              dir="ltr"
              inputMode="numeric"
              label={t('dialer.listMemberId')}
              value={form.member}
              onChange={(event) => set({ member: event.currentTarget.value })}
            />
          </SimpleGrid>
          <SearchSelect
            clearable
            label={t('dialer.campaign')}
            data={campaigns.all.map(({ id, name, mode }) => ({
              value: String(id),
              label: `${name} (${mode})`,
            }))}
            value={form.campaign}
            onChange={(campaign) => set({ campaign })}
            {...campaigns.field}
          />
          <Button
            type="submit"
            variant={isMain ? 'filled' : 'default'}
            leftSection={<IconPhone size={16} stroke={1.6} />}
            disabled={!isComplete}
            loading={start.isPending}
          >
            {t('dialer.placeCall')}
          </Button>
          <FailureAlert error={start.error} />
        </Stack>
      </form>
    </PageCard>
  );
}
