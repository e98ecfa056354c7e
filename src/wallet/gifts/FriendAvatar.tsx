/*
 * Shows a friend's picture at a fixed size, with a round person icon as the fallback.
 */
import { AvatarImage } from '@/account/AvatarImage';
import { IconBadge } from '@/kit/controls/IconBadge';

const SIZE = 40;

export function FriendAvatar({ uri }: { readonly uri: string | null | undefined }) {
  return <AvatarImage uri={uri} size={SIZE} fallback={<IconBadge icon="person-outline" size={SIZE} round />} />;
}
