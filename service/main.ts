import { createServer } from './server';

async function main(): Promise<void> {
  const server = await createServer({ port: Number(process.env.PORT ?? 4100) });
  console.log(`The local service listens on ${server.address}`);
  for (const signal of ['SIGINT', 'SIGTERM'] as const) {
    process.once(signal, () => void server.close().then(() => process.exit(0)));
  }
}

main().catch((error: unknown) => {
  console.error(error);
  process.exit(1);
});
