import type { MantineColor } from '@mantine/core';
import IconInfoCircle from '@tabler/icons-react/icons/IconInfoCircle';
import type { ReactNode } from 'react';
import { NoticeLine } from '../../../../common/notices/NoticeLine';

interface NoticeProps {
  color: MantineColor;
  title: string;
  text: string;
  /** What follows the text: a link, more of it. */
  children?: ReactNode;
}

/** How a page works, in one line that can be opened: whoever knows it has their work in sight. */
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
