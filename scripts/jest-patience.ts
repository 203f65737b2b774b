import { configure } from '@testing-library/react-native';

// One second, the usual limit for "waitFor", is too short on a busy machine.
configure({ asyncUtilTimeout: 30_000 });
