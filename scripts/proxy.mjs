// The development server serves the app and forwards requests for gateway paths to the stand-in gateway.
import { families } from '../gateway/families.ts';

const target = `http://127.0.0.1:${process.env.GATEWAY_PORT ?? 8100}`;
export default Object.fromEntries([...families, 'assets/airline'].map(name => [`/${name}`, { target }]));
