import * as Location from 'expo-location';

export type Position = { latitude: number; longitude: number };

export async function allowLocation(): Promise<boolean> {
  return (await Location.requestForegroundPermissionsAsync()).granted;
}

/** Roughly where the phone is. May never answer where there is no signal: give it a time limit. */
export async function currentPosition(): Promise<Position> {
  return (await Location.getCurrentPositionAsync({ accuracy: Location.Accuracy.Low })).coords;
}
