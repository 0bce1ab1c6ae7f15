using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration.States;

namespace Oravine.Game.Home.Profile.States;

/// <summary>The record of the domain "userInfo". Moments are milliseconds since 1970.</summary>
public sealed class UserInfoStateData : State
{
    public bool NoAdsPurchased;
    public bool IsMusicOn;
    public bool IsSoundOn;
    public int SessionCount;
    public long LastSession;
    public long FirstSession;
    public long LastLocalSessionDateTime;
    public string? NickName;

    /// <summary>The numbered icon.</summary>
    public int ProfilePicture;

    /// <summary>The numbered frame, when there is no <see cref="AutomaticAvatarFrameIndex"/>.</summary>
    [JsonConverter(typeof(SafeIntConverter))] public int FrameIndex;

    public long CurrentSession;
    public bool IsUserStartWithNewCoinsEconomy;
    public MigrationStatus CoinMigrationStatus;
    public string? AppVersion;
    public bool Phase2Synced;
    public bool ccpaToggleDisabled;
    public string? AvatarUrl;
    public bool ShouldUseSocialName;
    public bool ShouldUseSocialAvatar;
    public int? AutomaticAvatarFrameIndex;

    // Older clients read these two; they are sent empty and never applied.
    public int? SelectedAvatarFrameIndex;
    public List<int>? OwnedAvatarFrameIds;

    public string? AvatarBadgeId;
    public string? AvatarIconId;
    public string? AvatarFrameId;
    public string[]? OwnedCosmeticIds;
    public string[]? ProcessedCosmeticRewardIds;
}
