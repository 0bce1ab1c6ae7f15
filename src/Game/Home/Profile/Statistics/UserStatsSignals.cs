using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Profile.Statistics;

/// <summary>A figure of the player has changed: its name and new value.</summary>
public sealed class UserStatUpdatedSignal : Signal<string, int>;

// Each tells whether the profile is the player's own.
public sealed class ProfilePopupOpenedSignal : Signal<bool>;

public sealed class ProfilePopupClosedSignal : Signal<bool>;

public sealed class ProfileEditClickedSignal : Signal<bool>;
