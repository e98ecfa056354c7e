import { useState } from 'react';

import { IconBadge } from '@/kit/controls/IconBadge';
import { Picture } from '@/kit/controls/Picture';
import { useAppTheme } from '@/kit/theme/useAppTheme';

type Props = { readonly uri: string | null | undefined; readonly size?: number };

/** A game's icon, or a controller when it has none or the picture can't be loaded. */
export function GameIcon({ uri, size = 48 }: Props) {
  const { colors } = useAppTheme();
  const [failedUri, setFailedUri] = useState<string | null>(null);
  if (!uri || uri === failedUri) return <IconBadge icon="game-controller" size={size} />;
  return (
    <Picture
      source={uri}
      recyclingKey={uri}
      onError={() => setFailedUri(uri)}
      style={{ width: size, height: size, borderRadius: size / 4, backgroundColor: colors.primarySurface }}
    />
  );
}
