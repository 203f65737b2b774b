import MaterialIcons from '@expo/vector-icons/MaterialIcons';
import type { ComponentProps } from 'react';

type Props = ComponentProps<typeof MaterialIcons>;

export type MaterialIconName = Props['name'];

/** Screen readers skip it, because the control or the text next to it has a name. */
export const MaterialIcon = (props: Props) => <MaterialIcons aria-hidden {...props} />;
