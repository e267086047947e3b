import { createServer } from 'node:net';

const tryPort = port =>
  new Promise(done => {
    const server = createServer();
    server.on('error', () => done(undefined));
    server.listen(port, '127.0.0.1', () => {
      const { port: found } = server.address();
      server.close(() => done(found));
    });
  });

/** Returns the wanted port if it is free, otherwise any free port. */
export const freePort = async (wanted = 0) => (await tryPort(wanted)) ?? tryPort(0);
