/*
 * Shows the avatar button and its menu with links to the account pages and the logout. The entries
 * depend on the loaded profile: until it arrives, the name, "All products" and "Function
 * Controller" are left out, while the other entries already work.
 */
import { Avatar, Menu, UnstyledButton } from '@mantine/core';
import IconUser from '@tabler/icons-react/icons/IconUser';
import { Link } from 'react-router';
import { isNativePlatform } from '../../common/device/bridge';
import { accountOrigin } from '../../common/session/accountOrigin';
import { START_PAGE_SWITCH } from '../../common/session/handoff';
import { logOut } from '../frame/session';
import { useMe } from '../shared/useMe';
import { useProfilePhoto } from '../shared/useProfilePhoto';
import classes from './AccountMenu.module.css';

/**
 * Leaves the portal with a full navigation instead of a router link; the phone app goes to
 * START_PAGE_SWITCH, a browser to the root of the account origin.
 */
const openAllProducts = () =>
  window.location.assign(isNativePlatform() ? START_PAGE_SWITCH : `${accountOrigin()}/`);

export function AccountMenu() {
  const { data: me } = useMe();
  // Gets false until the profile confirms a photo. The Avatar checks has_photo again and otherwise
  // falls back to the icon inside it.
  const { data: photo } = useProfilePhoto(me?.has_photo === true);
  return (
    <Menu width={220} position="bottom-end">
      <Menu.Target>
        <UnstyledButton aria-label="Account menu" className={classes.avatar}>
          <Avatar src={me?.has_photo ? photo : null} size={34} radius="xl" color="teal" alt="">
            <IconUser size={18} stroke={1.6} />
          </Avatar>
        </UnstyledButton>
      </Menu.Target>
      <Menu.Dropdown>
        {me?.phone && <Menu.Label>{me.full_name || me.phone}</Menu.Label>}
        <Menu.Item component={Link} to="/account/profile">
          My profile
        </Menu.Item>
        <Menu.Item component={Link} to="/account">
          My numbers
        </Menu.Item>
        {me?.has_linked_account && <Menu.Item onClick={openAllProducts}>All products</Menu.Item>}
        {me?.is_platform_staff && (
          <Menu.Item component={Link} to="/function-controller">
            Function Controller
          </Menu.Item>
        )}
        <Menu.Divider />
        <Menu.Item color="red" onClick={logOut}>
          Log out
        </Menu.Item>
      </Menu.Dropdown>
    </Menu>
  );
}
