import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ComponentProps } from 'react';

type Props = ComponentProps<typeof MaterialIcons>;

export type MaterialIconName = Props['name'];

/** Screen readers pass over it: the control or the text that it stands beside has a name. */
export const MaterialIcon = (props: Props) => <MaterialIcons aria-hidden {...props} />;
