import Feather from '@expo/vector-icons/Feather';
import type { ComponentProps } from 'react';

/** Screen readers pass over it: the control or the text that it stands beside has a name. */
export const FeatherIcon = (props: ComponentProps<typeof Feather>) => <Feather aria-hidden {...props} />;
