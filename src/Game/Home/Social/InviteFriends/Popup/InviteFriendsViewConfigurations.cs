namespace Oravine.Game.Home.Social.InviteFriends.Popup;

/// <summary>The timings and distances of the main pop-up's story. Seconds, unless a member says otherwise.</summary>
public sealed record InviteFriendsViewConfigurations
{
    private static InviteFriendsViewConfigurations? _default;

    public static InviteFriendsViewConfigurations Default => _default ??= SettingsFile.Load<InviteFriendsViewConfigurations>("invite-friends");

    public int MaximumAvatarCountToAnimate { get; init; } = 5;

    public float SpaceBetweenAvatars { get; init; } = 12;

    /// <summary>How high above the bar the avatars appear.</summary>
    public float AvatarsVerticalPosition { get; init; } = 523.7f;

    public float DescriptionTextFadeAnimDuration { get; init; } = 0.25f;

    public float ProgressBarFillAnimDuration { get; init; } = 0.35f;

    public float ProgressBarFadeOutDuration { get; init; } = 0.35f;

    public float AvatarOffSetFixDuration { get; init; } = 0.75f;

    /// <summary>In milliseconds, as the other delays.</summary>
    public int DelayBetweenAvatarFly { get; init; } = 100;

    public int DelayAfterCollectibleRewards { get; init; } = 1200;

    public int DelayBetweenBarAndReward { get; init; } = 500;

    public int DelayAfterFBRewardOpening { get; init; } = 500;

    public int DelayAfterFBRewardAnimation { get; init; } = 500;

    public int DelayAfterFBRewardClosing { get; init; } = 500;

    public float FBDescriptionFadeOutDuration { get; init; } = 0.25f;

    public float DescriptionTextAfterFBFadeInDuration { get; init; } = 0.25f;

    /// <summary>In frames.</summary>
    public int DelayBeforeAvatarScalesStart { get; init; } = 4;
}
