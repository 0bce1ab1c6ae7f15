globalThis.DynamicMiniGameBundle = { start(native) { } };
