using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Widgets.Icons;

/// <summary>The icon with this id was tapped.</summary>
public sealed class IconClickedSignal : Signal<string>;

/// <summary>The icon with this id is coming into sight.</summary>
public sealed class IconShowSignal : Signal<string>;

/// <summary>The exclamation mark of an icon is on (true) or off now; the key is the icon's id.</summary>
public sealed class IconUpdateExclamationMarkSignal : IdentitySignal<string, bool>;

/// <summary>A button that stands among the icons switched itself on or off.</summary>
public sealed class LegacyIconStateChangedSignal : Signal;

/// <summary>A place that keeps its icons came into sight.</summary>
public sealed class PersistentIconContainerShownSignal : Signal<IconContainerType>;
