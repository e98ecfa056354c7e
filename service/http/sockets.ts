import type { Service } from '../service';
import { sessionOfToken } from './sessions';

/** A socket belongs to a signed-in player, hears what concerns this player and ends with the session. */
export function installSockets(service: Service): void {
  service.sockets.use((socket, next) => {
    const { token } = socket.handshake.auth;
    const session = typeof token === 'string' ? sessionOfToken(service, token) : null;
    if (!session) return next(new Error('Please sign in again.'));
    void socket.join([session.playerId, session.id]);
    return next();
  });
}
