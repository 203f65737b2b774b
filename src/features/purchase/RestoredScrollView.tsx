/*
 * Scrolls its children, notes the offset in `placeRef`, and returns to it after being mounted
 * again. Both refs belong to the parent, because the position has to outlive this component.
 */
import { type ReactNode, type RefObject, useRef } from 'react';
import { ScrollView, type ScrollViewInstance, StyleSheet } from 'react-native';

type Props = {
  pageRef: RefObject<ScrollViewInstance | null>;
  placeRef: RefObject<number>;
  children: ReactNode;
};

/** The scrolling content of a sheet. It keeps its position while another sheet covers it. */
export function RestoredScrollView({ pageRef, placeRef, children }: Props) {
  // True once per mount, so later changes in the size of the content don't move the customer.
  const isNew = useRef(true);
  const resume = () => {
    // Waits for the first content size, since an empty view has nowhere to scroll to.
    if (isNew.current) pageRef.current?.scrollTo({ y: placeRef.current, animated: false });
    isNew.current = false;
  };
  return (
    <ScrollView
      ref={pageRef}
      onContentSizeChange={resume}
      onScroll={({ nativeEvent }) => {
        placeRef.current = nativeEvent.contentOffset.y;
      }}
      scrollEventThrottle={100}
      style={styles.page}
      contentContainerStyle={styles.scrolled}
    >
      {children}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  page: { flexGrow: 0, flexShrink: 1 },
  scrolled: { paddingBottom: 16 },
});
