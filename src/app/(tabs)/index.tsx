/*
 * Gives drawnLater a function that renders the home screen, not an element.
 */
import { HomeScreen } from '@/features/home/HomeScreen';
import { drawnLater } from '@/shell/drawnLater';

export default drawnLater(() => <HomeScreen />);
