import { createServer } from './server';

async function main(): Promise<void> {
  const server = await createServer({
    port: Number(process.env.PORT ?? 4100),
    // No e-mail leaves a local service, so the developer reads the codes here.
    mail: (address, text) => console.log(`E-mail to ${address}: ${text}`),
  });
  console.log(`The local service listens on ${server.address}`);
  // "disconnect": the test that has started the service is gone, however it ended.
  for (const end of ['SIGINT', 'SIGTERM', 'disconnect'] as const) {
    process.once(end, () => void server.close().then(() => process.exit(0)));
  }
}

main().catch((error: unknown) => {
  console.error(error);
  process.exit(1);
});
