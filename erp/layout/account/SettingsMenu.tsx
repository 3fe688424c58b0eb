import { ActionIcon, Button, Collapse, Text, UnstyledButton } from '@mantine/core';
import { useResizeObserver } from '@mantine/hooks';
import type { TablerIcon } from '@tabler/icons-react';
import IconAdjustments from '@tabler/icons-react/icons/IconAdjustments';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import IconBriefcase from '@tabler/icons-react/icons/IconBriefcase';
import IconBuilding from '@tabler/icons-react/icons/IconBuilding';
import IconChevronDown from '@tabler/icons-react/icons/IconChevronDown';
import IconDevices from '@tabler/icons-react/icons/IconDevices';
import IconInfoCircle from '@tabler/icons-react/icons/IconInfoCircle';
import IconLanguage from '@tabler/icons-react/icons/IconLanguage';
import IconLayoutDashboard from '@tabler/icons-react/icons/IconLayoutDashboard';
import IconLogout from '@tabler/icons-react/icons/IconLogout';
import IconPalette from '@tabler/icons-react/icons/IconPalette';
import IconSettings from '@tabler/icons-react/icons/IconSettings';
import IconShieldLock from '@tabler/icons-react/icons/IconShieldLock';
import IconUser from '@tabler/icons-react/icons/IconUser';
import IconUserCircle from '@tabler/icons-react/icons/IconUserCircle';
import IconX from '@tabler/icons-react/icons/IconX';
import { type ComponentType, type PointerEvent, type ReactNode, useRef, useState } from 'react';
import { Link } from 'react-router';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import type { TextKey } from '../../frame/textKey';
import { useTranslation } from '../../frame/useTranslation';
import { useSignOut } from '../../shared/useSignOut';
import { AboutSection } from './AboutSection';
import { AdvancedSection } from './AdvancedSection';
import { LanguageSection, ThemeSection } from './ChoiceSections';
import { ProfileSection } from './ProfileSection';
import { SecuritySection } from './SecuritySection';
import { SessionsSection } from './SessionsSection';
import classes from './SettingsDrawer.module.css';
import { useCurrentUser } from './useCurrentUser';

interface Entry {
  label: TextKey;
  icon: TablerIcon;
  /** Either a link to a page, or a section that opens next to the menu. */
  to?: string;
  Section?: ComponentType;
  isForOwner?: boolean;
}

const GROUPS: { label: TextKey; icon: TablerIcon; entries: Entry[] }[] = [
  {
    label: 'common.user.myAccount',
    icon: IconUserCircle,
    entries: [
      { label: 'common.user.settingsProfile', icon: IconUser, Section: ProfileSection },
      { label: 'common.user.settingsSecurity', icon: IconShieldLock, Section: SecuritySection },
      { label: 'common.user.settingsSessions', icon: IconDevices, Section: SessionsSection },
    ],
  },
  {
    label: 'common.user.brimvaleSettings',
    icon: IconSettings,
    entries: [
      {
        label: 'common.user.settingsDashboardSettings',
        icon: IconLayoutDashboard,
        to: '/settings/dashboard',
      },
      { label: 'common.user.settingsCompany', icon: IconBuilding, to: '/settings/company' },
      {
        label: 'common.user.settingsBusiness',
        icon: IconBriefcase,
        to: '/settings/business',
        isForOwner: true,
      },
      { label: 'office.advanced', icon: IconAdjustments, Section: AdvancedSection },
      { label: 'common.user.settingsTheme', icon: IconPalette, Section: ThemeSection },
      { label: 'common.user.settingsLanguage', icon: IconLanguage, Section: LanguageSection },
      { label: 'common.user.settingsAbout', icon: IconInfoCircle, Section: AboutSection },
    ],
  },
];

/** Duration of the animation that opens a group, in milliseconds. */
const EXPAND_DURATION = 250;

export default function SettingsMenu({ onClose }: { onClose(): void }) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('uprightTablet');
  const { isOwner } = useCurrentUser();
  const signOut = useSignOut();
  const [openGroup, setOpenGroup] = useState<TextKey | null>(null);
  const [shown, setShown] = useState<{ entry: Entry; middle: number } | null>(null);

  const animationEnd = useRef(0);
  const isTypedIn = useRef(false);

  /**
   * Moving the mouse must not close a section with unsaved input, a pending result, or codes that are shown only once.
   */
  const isInUse = (area: Element) =>
    isTypedIn.current || area.querySelector('input:focus, textarea:focus, [data-keep]') !== null;

  function expand(group: TextKey | null) {
    if (group === openGroup) return;
    animationEnd.current = performance.now() + EXPAND_DURATION;
    setOpenGroup(group);
  }

  /**
   * On wide screens, entries open on hover. Reacts to mouse moves only, as entries may move under a resting pointer.
   */
  const ifMouse = (handler: (event: PointerEvent<HTMLElement>) => void) =>
    isPhone
      ? undefined
      : (event: PointerEvent<HTMLElement>) => {
          const menu = event.currentTarget.closest(`.${classes.menu}`);
          if (event.pointerType === 'mouse' && menu && !isInUse(menu)) handler(event);
        };

  function show(entry: Entry, element: HTMLElement) {
    if (shown?.entry === entry) return;
    isTypedIn.current = false;
    const { top, height } = element.getBoundingClientRect();
    setShown({ entry, middle: top + height / 2 });
  }

  const hasMenu = !isPhone || !shown;
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the veil beside the cards; Escape closes from the keyboard
    // biome-ignore lint/a11y/noStaticElementInteractions: see above
    <div
      className={classes.menu}
      onClick={({ target, currentTarget }) => target === currentTarget && onClose()}
      onPointerLeave={({ pointerType, currentTarget }) => {
        if (!isPhone && pointerType === 'mouse' && !isInUse(currentTarget)) onClose();
      }}
    >
      {shown?.entry.Section && (
        <Flyout
          key={shown.entry.label}
          middle={isPhone ? 0 : shown.middle}
          onUse={() => {
            isTypedIn.current = true;
          }}
        >
          {isPhone && (
            <div className={classes.head}>
              <ActionIcon aria-label={t('common.actions.back')} onClick={() => setShown(null)}>
                <IconArrowLeft size={18} stroke={1.6} className="erp-arrow" />
              </ActionIcon>
              <Text fw={700} size="md" flex={1}>
                {t(shown.entry.label)}
              </Text>
              <ActionIcon aria-label={t('common.actions.close')} onClick={onClose}>
                <IconX size={18} stroke={1.6} />
              </ActionIcon>
            </div>
          )}
          <section className={classes.section} aria-label={t(shown.entry.label)}>
            <shown.entry.Section />
          </section>
        </Flyout>
      )}
      {hasMenu && (
        <div className={classes.card}>
          {GROUPS.map(({ label, icon: Icon, entries }) => (
            <div key={label}>
              <UnstyledButton
                className={classes.entry}
                aria-expanded={openGroup === label}
                onPointerMove={ifMouse(() => {
                  // During the animation, a heading may pass under the pointer while the user aims at an entry.
                  if (performance.now() > animationEnd.current) expand(label);
                })}
                onClick={() => expand(isPhone && openGroup === label ? null : label)}
              >
                <Icon size={20} stroke={1.6} />
                <span>{t(label)}</span>
                <IconChevronDown size={16} stroke={1.6} />
              </UnstyledButton>
              <Collapse expanded={openGroup === label} className={classes.group}>
                <div className={classes.entries}>
                  {entries
                    .filter(({ isForOwner }) => !isForOwner || isOwner)
                    .map((entry) =>
                      entry.to ? (
                        <Link
                          key={entry.label}
                          to={entry.to}
                          // On phones, replaces the history entry of the open menu.
                          replace={isPhone}
                          className={classes.entry}
                          onClick={isPhone ? undefined : onClose}
                        >
                          <entry.icon size={18} stroke={1.6} />
                          <span>{t(entry.label)}</span>
                        </Link>
                      ) : (
                        <UnstyledButton
                          key={entry.label}
                          className={classes.entry}
                          aria-current={shown?.entry === entry || undefined}
                          onPointerMove={ifMouse(({ currentTarget }) => show(entry, currentTarget))}
                          onClick={({ currentTarget }) => show(entry, currentTarget)}
                        >
                          <entry.icon size={18} stroke={1.6} />
                          <span>{t(entry.label)}</span>
                        </UnstyledButton>
                      ),
                    )}
                </div>
              </Collapse>
            </div>
          ))}
          <Button fullWidth mt="sm" leftSection={<IconLogout size={16} stroke={1.6} />} onClick={signOut}>
            {t('common.logout')}
          </Button>
        </div>
      )}
    </div>
  );
}

/** The top of the cards, and the space below them. */
const TOP = 84;
const BOTTOM_MARGIN = 8;

/** Vertically centred on its entry, as far as the window's height allows. */
function Flyout({ middle, onUse, children }: { middle: number; onUse(): void; children: ReactNode }) {
  const [ref, { height }] = useResizeObserver();
  const maxOffset = window.innerHeight - BOTTOM_MARGIN - height - TOP;
  const offset = Math.max(0, Math.min(middle - TOP - height / 2, maxOffset));
  return (
    <div ref={ref} className={classes.flyout} style={{ marginTop: offset }} onInput={onUse} onSubmit={onUse}>
      {children}
    </div>
  );
}
