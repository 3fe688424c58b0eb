import { Badge, Center, Group, Loader, Stack, Text, Title } from '@mantine/core';
import IconLock from '@tabler/icons-react/icons/IconLock';
import { createContext, type ReactNode, use } from 'react';
import { useTranslation } from 'react-i18next';
import { IconTile } from '../../common/office/IconTile';
import { isReleasedAlongChain, isVisibleAlongChain, menuChain, menuFunctionKey } from './menuTree';
import type { PermissionCode } from './permissionCode';
import { useAuthStore } from './session';

/** Wrappers that show a route, or a part of a page, only to users with access. */

interface GateProps {
  children: ReactNode;
}

function Panel({ children, testId }: GateProps & { testId?: string }) {
  return (
    <Center mih="60vh" p="md" data-testid={testId}>
      <Stack align="center" gap="xs" maw={480} ta="center">
        {children}
      </Stack>
    </Center>
  );
}

interface ClosedPanelProps {
  title: string;
  hint: string;
  testId?: string;
  children?: ReactNode;
}

const ClosedPanel = ({ title, hint, testId, children }: ClosedPanelProps) => (
  <Panel {...(testId && { testId })}>
    <IconTile>
      <IconLock size={20} stroke={1.6} />
    </IconTile>
    <Title order={2}>{title}</Title>
    <Text c="dimmed">{hint}</Text>
    {children}
  </Panel>
);

/** True if the permissions could not be loaded. The layout shows the error, so the gates show no loader. */
export const GatesFailed = createContext(false);

const WhileLoading = ({ children }: GateProps) => !use(GatesFailed) && <Panel>{children}</Panel>;

function LoadingPanel() {
  const { t } = useTranslation();
  return (
    <WhileLoading>
      <Text c="dimmed">{t('shell.loading')}</Text>
    </WhileLoading>
  );
}

function Forbidden({ reasons }: { reasons: string[] }) {
  const { t } = useTranslation();
  return (
    <ClosedPanel title={t('shell.forbidden')} hint={t('shell.forbiddenHint')}>
      {[...new Set(reasons)].map((reason) => (
        <Text key={reason} size="xs" c="dimmed" ff="monospace" dir="ltr">
          {reason}
        </Text>
      ))}
    </ClosedPanel>
  );
}

/** Shows its children if one of the menu entries is visible and released, with all its ancestors. */
export function MenuGate({ menuKeys, children }: GateProps & { menuKeys: readonly string[] }) {
  const { t } = useTranslation();
  const { gatesLoaded, isMenuVisible, hasFunctionAccess, getFunctionStatus } = useAuthStore();
  if (!gatesLoaded) return <LoadingPanel />;
  const isOpen = (key: string) =>
    isVisibleAlongChain(key, isMenuVisible) && isReleasedAlongChain(key, hasFunctionAccess);
  if (menuKeys.some(isOpen)) return children;

  const reasons = menuKeys.flatMap((menuKey) => {
    const chain = menuChain(menuKey);
    const hidden = chain.filter((key) => !isMenuVisible(key));
    const closed = chain.filter((key) => !hasFunctionAccess(menuFunctionKey(key)));
    return [
      ...hidden.map((key) => `${key} — ${t('shell.forbiddenGateVis')}`),
      ...closed.map(
        (key) => `${key} — ${t('shell.forbiddenGateFn')}: ${getFunctionStatus(menuFunctionKey(key))}`,
      ),
    ];
  });
  return <Forbidden reasons={reasons} />;
}

export function PermissionGate({ code, children }: GateProps & { code: PermissionCode }) {
  const { t } = useTranslation();
  const { gatesLoaded, hasPermission } = useAuthStore();
  if (!gatesLoaded) {
    return (
      <WhileLoading>
        <Loader size="sm" />
      </WhileLoading>
    );
  }
  return hasPermission(code) ? children : <Forbidden reasons={[`${t('shell.forbiddenCode')}: ${code}`]} />;
}

export function FunctionGate({ featureKey, children }: GateProps & { featureKey: string }) {
  const { t } = useTranslation();
  const { gatesLoaded, hasFunctionAccess, getFunctionStatus } = useAuthStore();
  if (!gatesLoaded) return <LoadingPanel />;
  const status = getFunctionStatus(featureKey);
  if (!hasFunctionAccess(featureKey)) {
    return (
      <ClosedPanel
        title={t('functionController.notReleasedTitle')}
        hint={t('functionController.notReleasedHint')}
        testId="function-not-released"
      >
        <Text size="xs" c="dimmed" dir="ltr">
          {featureKey} · {status}
        </Text>
      </ClosedPanel>
    );
  }
  return (
    <>
      {status !== 'on' && (
        <Group justify="flex-end">
          <FunctionStatusBadge featureKey={featureKey} />
        </Group>
      )}
      {children}
    </>
  );
}

/** Only for the platform's own staff, regardless of their permissions in the company. */
export function FoundersOnly({ hint, children }: GateProps & { hint: string }) {
  const { t } = useTranslation();
  const isFounder = useAuthStore(({ claims }) => claims?.role === 'founder');
  return isFounder ? children : <ClosedPanel title={t('shell.forbidden')} hint={hint} />;
}

/** Shows the platform's own staff that a function isn't released to other users yet. */
export function FunctionStatusBadge({ featureKey }: { featureKey: string }) {
  const { t } = useTranslation();
  const { claims, getFunctionStatus } = useAuthStore();
  const status = getFunctionStatus(featureKey);
  if (claims?.role !== 'founder' || status === 'on') return null;
  const founderOnly = status === 'founder_only';
  return (
    <Badge color={founderOnly ? 'violet' : 'gray'} data-testid={`function-badge-${featureKey}`}>
      {t(founderOnly ? 'functionController.badgeFounderOnly' : 'functionController.badgeOff')}
    </Badge>
  );
}

interface InlineGateProps extends GateProps {
  fallback?: ReactNode;
}

export function ShowIfPermitted({
  code,
  children,
  fallback = null,
}: InlineGateProps & { code: PermissionCode }) {
  return useAuthStore((state) => state.permissions.has(code)) ? children : fallback;
}

/** Unlike the route gates, this hides `menu.` functions that are missing in the service's response. */
export function ShowIfReleased({
  featureKey,
  children,
  fallback = null,
}: InlineGateProps & { featureKey: string }) {
  const { functions, hasFunctionAccess } = useAuthStore();
  const known = !featureKey.startsWith('menu.') || functions[featureKey] !== undefined;
  return known && hasFunctionAccess(featureKey) ? children : fallback;
}

export function useFunctionAccess(functionKey: string) {
  const { gatesLoaded, hasFunctionAccess, getFunctionStatus } = useAuthStore();
  return {
    allowed: hasFunctionAccess(functionKey),
    status: getFunctionStatus(functionKey),
    loading: !gatesLoaded,
  };
}
