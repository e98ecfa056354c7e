/** Sets up push while the signed-in area is open; its area is not built yet. */
export function usePushTokenRegister(): void {}
