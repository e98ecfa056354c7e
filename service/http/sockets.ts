import type { Service } from '../service';
import { playerOfToken } from './sessions';

/** A socket belongs to a signed-in player and hears what concerns this player. */
export function installSockets(service: Service): void {
  service.sockets.use((socket, next) => {
    const { token } = socket.handshake.auth;
    const player = typeof token === 'string' ? playerOfToken(service, token) : null;
    if (!player) return next(new Error('Please sign in again.'));
    void socket.join(player.user.id);
    return next();
  });
}
