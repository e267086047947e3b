// The development server shows the app; what is not part of the build comes from the stand-in gateway.
import { families } from '../gateway/families.ts';

const target = `http://127.0.0.1:${process.env.GATEWAY_PORT ?? 8100}`;
export default Object.fromEntries([...families, 'assets/airline'].map(name => [`/${name}`, { target }]));
