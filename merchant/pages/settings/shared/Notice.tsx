import type { MantineColor } from '@mantine/core';
import IconInfoCircle from '@tabler/icons-react/icons/IconInfoCircle';
import type { ReactNode } from 'react';
import { NoticeLine } from '../../../../common/notices/NoticeLine';

interface NoticeProps {
  color: MantineColor;
  title: string;
  text: string;
  /** Shown after the text, such as a link. */
  children?: ReactNode;
}

/** An explanation of a page, collapsed to one line, as regular users don't need it. */
export const Notice = ({ color, title, text, children }: NoticeProps) => (
  <NoticeLine
    color={color}
    icon={<IconInfoCircle size={18} stroke={1.6} />}
    title={title}
    folded={
      <>
        <b>{title}</b> {text}
      </>
    }
  >
    {text} {children}
  </NoticeLine>
);
