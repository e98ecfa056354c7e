/*
 * Draws a game's picture at a given size, or an icon badge of the same size and shape in its
 * place.
 */
import type { IconName } from '@/kit/controls/Icon';
import { IconBadge } from '@/kit/controls/IconBadge';
import { Picture } from '@/kit/controls/Picture';
import { useLostPicture } from '@/kit/controls/useLostPicture';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = {
  readonly uri: string | null | undefined;
  readonly size?: number;
  readonly round?: boolean;
  readonly fallback?: IconName;
};

/** A game's icon, or a controller when it has none or the picture can't be loaded. */
export function GameIcon({ uri, size = 48, round, fallback = 'game-controller' }: Props) {
  // Both hooks stand before the early return, since React needs the same hooks in the same order
  // on each render.
  const { colors } = useAppTheme();
  const { isLost, onError } = useLostPicture(uri);
  if (!uri || isLost) return <IconBadge icon={fallback} size={size} round={round} />;
  // The corner follows the size: 48 gives a radius of 12, or 24 with `round`, which is a full
  // circle.
  return (
    <Picture
      source={uri}
      recyclingKey={uri}
      onError={onError}
      style={{
        width: size,
        height: size,
        borderRadius: size / (round ? 2 : 4),
        backgroundColor: colors.primarySurface,
      }}
    />
  );
}
