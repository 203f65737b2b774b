// Listens on window for keyup: an open Modal handles the same event on document first, and stops it.
const handlers: (() => boolean)[] = [];

export function onBackButton(handle: () => boolean): () => void {
  const own = () => handle();
  if (handlers.push(own) === 1) window.addEventListener('keyup', pressed);
  return () => {
    const index = handlers.indexOf(own);
    if (index < 0) return;
    handlers.splice(index, 1);
    if (handlers.length === 0) window.removeEventListener('keyup', pressed);
  };
}

function pressed(event: KeyboardEvent) {
  if (event.key === 'Escape') [...handlers].reverse().some((handle) => handle());
}
