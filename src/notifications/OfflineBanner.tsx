/** Says that the network is gone or slow, over the screen or, inline, in its flow; its area is not built yet. */
export function OfflineBanner(_props: { readonly inline?: boolean }) {
  return null;
}
