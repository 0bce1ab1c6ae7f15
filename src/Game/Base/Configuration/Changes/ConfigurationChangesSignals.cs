using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Configuration.Changes;

/// <summary>The game asks whether its configuration is still the right one. Carries why, and where the player is.</summary>
public sealed class ProfileCheckStartedSignal : Signal<string, string>;

/// <summary>Carries what came of it.</summary>
public sealed class ProfileCheckCompletedSignal : Signal<string>;

/// <summary>Carries why the backend could not be asked.</summary>
public sealed class ProfileCheckFailedSignal : Signal<string>;

/// <summary>The backend says that the player's profile has a new version.</summary>
public sealed class PushedProfileUpdateSignal : Signal<ProfileUpdateData>;

/// <summary>The ad services have got the configuration of the player's new segment.</summary>
public sealed class AttributionAdConfigAppliedSignal : Signal<AttributionAdConfigAppliedData>;

public sealed record ProfileUpdateData(string? ProfileName, long ProfileVersion);

public sealed record AttributionAdConfigAppliedData(
    string ConfigVersion, string? RewardedConfigName, string? InterstitialConfigName, bool SecondaryRewardedConfigApplied);
