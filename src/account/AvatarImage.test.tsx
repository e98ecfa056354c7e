/*
 * Checks that a failed avatar gives way to its fallback and is tried again after a refocus or a
 * reconnect, for an SVG and for a bitmap address.
 */
import { fireEvent, screen } from '@testing-library/react-native';

import { AppText } from '@/kit/controls/AppText';
import { renderScreen } from '@/kit/testing/renderScreen';

import { AvatarImage } from './AvatarImage';

test.each(['https://cdn/ada.svg', 'https://cdn/ada.webp'])(
  'a picture that failed is asked for again on the return and when the connection is back: %s',
  async (uri) => {
    const app = await renderScreen(<AvatarImage uri={uri} size={40} fallback={<AppText>AO</AppText>} />);
    // Looks the picture up at the moment of the event, since a lost one is unmounted. The lookup
    // throws if nothing matches, so each later event also proves that the picture came back.
    const tell = (event: 'error' | 'load') => () => fireEvent(screen.UNSAFE_getByProps({ source: uri }), event);
    await app.after(tell('error'));
    expect(screen.getByText('AO')).toBeTruthy();
    await app.blur();
    await app.focus();
    await app.after(tell('error'));
    await app.receive('disconnect');
    expect(screen.getByText('AO')).toBeTruthy();
    await app.receive('connect');
    await app.after(tell('load'));
    expect(screen.queryByText('AO')).toBeNull();
  },
);
