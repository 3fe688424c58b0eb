import { Anchor, Group, Stack, Text } from '@mantine/core';
import type { TablerIcon } from '@tabler/icons-react';
import IconBrandWhatsapp from '@tabler/icons-react/icons/IconBrandWhatsapp';
import IconMail from '@tabler/icons-react/icons/IconMail';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import type { ReactNode } from 'react';
import { externalHref, safeHref } from '../../../common/addresses/links';
import type { SupportConfig } from '../../api/support';
import type { Language } from '../../frame/i18n';

interface SupportChannelsProps {
  config: SupportConfig;
  language: Language;
}

export function SupportChannels({ config, language }: SupportChannelsProps) {
  const { email, phone_e164, phone_display, whatsapp_url, hours } = config;
  const note = config[`sla_note_${language}`];
  const whatsapp = externalHref(whatsapp_url);
  return (
    <Stack gap={4}>
      <Text c="dimmed">{hours[`text_${language}`]}</Text>
      {note && (
        <Text size="xs" c="dimmed">
          {note}
        </Text>
      )}
      <Channel icon={IconMail} href={safeHref(`mailto:${email}`)}>
        {email}
      </Channel>
      {phone_e164 && (
        <Channel icon={IconPhone} href={safeHref(`tel:${phone_e164}`)}>
          <bdi dir="ltr">{phone_display || phone_e164}</bdi>
        </Channel>
      )}
      {whatsapp && (
        <Channel icon={IconBrandWhatsapp} href={whatsapp} newTab>
          WhatsApp
        </Channel>
      )}
    </Stack>
  );
}

interface ChannelProps {
  icon: TablerIcon;
  href: string | null;
  newTab?: boolean;
  children: ReactNode;
}

function Channel({ icon: Icon, href, newTab = false, children }: ChannelProps) {
  return (
    <Anchor
      href={href ?? undefined}
      fw={500}
      w="fit-content"
      {...(newTab && { target: '_blank', rel: 'noopener noreferrer' })}
    >
      <Group gap="xs" wrap="nowrap" mih={32}>
        <Icon size={16} stroke={1.6} />
        {children}
      </Group>
    </Anchor>
  );
}
