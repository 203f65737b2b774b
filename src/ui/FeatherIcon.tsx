import Feather from '@expo/vector-icons/Feather';
import type { ComponentProps } from 'react';

/** Screen readers skip it, because the control or the text next to it has a name. */
export const FeatherIcon = (props: ComponentProps<typeof Feather>) => <Feather aria-hidden {...props} />;
