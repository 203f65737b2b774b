import * as Location from 'expo-location';

export type Position = { latitude: number; longitude: number };

export async function allowLocation(): Promise<boolean> {
  return (await Location.requestForegroundPermissionsAsync()).granted;
}

/** The approximate position of the phone. Without a signal it may never answer, so use a time limit. */
export async function currentPosition(): Promise<Position> {
  return (await Location.getCurrentPositionAsync({ accuracy: Location.Accuracy.Low })).coords;
}
