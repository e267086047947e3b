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

/** The wanted port, or any free one if that is taken. */
export const freePort = async (wanted = 0) => (await tryPort(wanted)) ?? tryPort(0);
