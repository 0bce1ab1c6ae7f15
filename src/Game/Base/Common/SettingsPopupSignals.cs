namespace Oravine.Game.Base.Common;

/// <summary>The settings are about to open.</summary>
public sealed class SettingsPopupOpenedSignal : Signal;

/// <summary>The settings have closed.</summary>
public sealed class SettingsPopupClosedSignal : Signal;

/// <summary>The settings of a level come in (false) or go (true).</summary>
public sealed class SettingsAnimationStartSignal : Signal<bool>;

/// <summary>The order that something needs to stand in front of the settings of a level.</summary>
public sealed class SettingsPopupSortingOrderChangedSignal : Signal<int>;

/// <summary>The lobby's button for the menu can be seen.</summary>
public sealed class HamburgerMenuAppearedSignal : Signal;

public sealed class HamburgerMenuPopupOpenedSignal : Signal;
