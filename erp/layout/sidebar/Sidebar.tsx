import { Drawer } from '@mantine/core';
import IconChevronRight from '@tabler/icons-react/icons/IconChevronRight';
import { useState } from 'react';
import { useLocation, useNavigate } from 'react-router';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import { useTranslation } from '../../frame/useTranslation';
import { shownMenu } from '../access/shownMenu';
import { useAccess } from '../access/useAccess';
import { FullMenu } from './FullMenu';
import { MiniMenu } from './MiniMenu';
import classes from './Sidebar.module.css';
import { nextSidebar, type SidebarEvent, type SidebarState } from './sidebarState';

interface SidebarProps {
  state: SidebarState;
  setState(next: SidebarState): void;
}
type Sections = ReturnType<typeof shownMenu>;

/** The main menu: a drawer on phones, otherwise a column that expands on hover. */
export function Sidebar(props: SidebarProps) {
  const isPhone = useScreenUpTo('uprightTablet');
  const sections = shownMenu(useAccess());
  return isPhone ? <SidebarDrawer sections={sections} /> : <SidebarColumn sections={sections} {...props} />;
}

function SidebarColumn({ sections, state, setState }: SidebarProps & { sections: Sections }) {
  const { t } = useTranslation();
  const { mode } = state;
  /** The section whose icon was clicked. */
  const [wanted, setWanted] = useState<string>();
  const send = (event: SidebarEvent) => {
    setWanted(undefined);
    setState(nextSidebar(state, event));
  };
  return (
    <>
      {mode === 'hidden' && <div className={classes.edge} onPointerEnter={() => send('show')} />}
      {mode !== 'full' && (
        <ExpandTab
          label={t(mode === 'hidden' ? 'common.appLayout.showSidebar' : 'common.appLayout.expandSidebar')}
          onClick={() => send('show')}
        />
      )}
      {/* biome-ignore lint/a11y/useKeyWithClickEvents: a press keeps it open; from the keyboard it stays so anyway */}
      <nav
        className={classes.column}
        data-mode={mode}
        inert={mode === 'hidden'}
        // `pointerenter` wouldn't do: the column may appear under a resting pointer.
        onPointerMove={({ pointerType }) => mode === 'mini' && pointerType !== 'touch' && send('enter')}
        onPointerLeave={({ pointerType, currentTarget }) => {
          // Browsers also send this event when one menu replaces the other under the pointer.
          if (pointerType !== 'touch' && !currentTarget.matches(':hover')) send('leave');
        }}
        onClick={() => send('press')}
      >
        {mode === 'full' ? (
          <FullMenu
            sections={sections}
            initialSection={wanted}
            closeLabel={t('common.appLayout.hideSidebar')}
            onClose={(event) => {
              event.stopPropagation();
              send('hide');
            }}
          />
        ) : (
          <MiniMenu
            onOpen={(event, section) => {
              event.stopPropagation();
              setWanted(section);
              setState({ mode: 'full', isPinned: true });
            }}
          />
        )}
      </nav>
    </>
  );
}

const ExpandTab = ({ label, onClick }: { label: string; onClick(): void }) => (
  <button type="button" className={classes.tab} aria-label={label} title={label} onClick={onClick}>
    <IconChevronRight size={16} stroke={1.6} className="erp-arrow" />
  </button>
);

/** The open drawer has its own history entry, so that the back button closes it and stays on the page. */
function SidebarDrawer({ sections }: { sections: Sections }) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const location = useLocation();
  const state = location.state as { brimvaleNavDrawer?: boolean } | null;
  const isOpen = state?.brimvaleNavDrawer === true;
  const open = () => navigate(location, { state: { ...state, brimvaleNavDrawer: true } });
  const close = () => isOpen && navigate(-1);
  return (
    <>
      {!isOpen && <ExpandTab label={t('common.appLayout.openNavigation')} onClick={open} />}
      <Drawer.Root opened={isOpen} onClose={close} size="67%">
        <Drawer.Overlay backgroundOpacity={0.35} />
        <Drawer.Content aria-label={t('common.appLayout.openNavigation')} component="nav">
          <FullMenu
            sections={sections}
            closeLabel={t('common.appLayout.closeNavigation')}
            onClose={close}
            isDrawer
          />
        </Drawer.Content>
      </Drawer.Root>
    </>
  );
}
