import { Button, Card, Group, Stack, Text, ThemeIcon, Title } from '@mantine/core';
import type { TablerIcon } from '@tabler/icons-react';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../common/office/Ltr';
import { TONES, tinted } from './tones';

interface HomeAttentionCardProps {
  title: string;
  value: string;
  loading: boolean;
  failed?: boolean;
  href: string;
  actionLabel: string;
  tone: 'amber' | 'rose' | 'yellow';
  icon: TablerIcon;
  /** Further lines under the title. */
  children?: ReactNode;
}

const BUTTON_COLORS = { amber: 'orange', rose: 'red', yellow: 'yellow' };

/** Waiting work, with a link to its page. */
export function HomeAttentionCard({ icon: Icon, tone, children, ...card }: HomeAttentionCardProps) {
  const { t } = useTranslation();
  return (
    <Card padding="md" mih={{ md: 150 }} style={tinted(tone)}>
      <Group align="flex-start" wrap="nowrap" gap="sm">
        <ThemeIcon variant="light" color={TONES[tone]} size={32}>
          <Icon size={18} stroke={1.6} />
        </ThemeIcon>
        <Stack gap={2}>
          <Title order={3} size="h4" mt={4}>
            {card.title}
          </Title>
          {children}
          {card.failed && (
            <Text size="sm" c="red">
              {t('common.error')}
            </Text>
          )}
        </Stack>
      </Group>
      <Group justify="space-between" mt="auto" pt="sm">
        <Text fz={28} fw={600} lh={1.35}>
          <Ltr>{card.loading ? '…' : card.value}</Ltr>
        </Text>
        <Button
          component={Link}
          to={card.href}
          size="xs"
          h={{ base: 'var(--crm-control)', sm: 30 }}
          variant="light"
          color={BUTTON_COLORS[tone]}
        >
          {card.actionLabel}
        </Button>
      </Group>
    </Card>
  );
}
