using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Home.Social.InviteFriends.Data;
using Oravine.Game.Home.Social.InviteFriends.Popup;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Social.InviteFriends;

/// <summary>Knows how things stand with the player's invitations.</summary>
public interface IInviteFriendsService
{
    bool IsFeatureFlagActive();

    /// <summary>Whether friends who connect an account bring a reward of their own.</summary>
    bool IsFacebookToggleActive();

    /// <summary>The feature is on, and its event runs.</summary>
    bool IsFeatureAvailable();

    bool TryGetInviteFriendsData([NotNullWhen(true)] out InviteFriendsCommonData? data);

    bool TryGetCurrentProgress(out int points);

    bool IsUnlockLevelPassed();

    int GetUnlockLevel();

    /// <summary>A friend has joined, and the player has not been shown it.</summary>
    bool IsThereUnclaimedFriend();

    /// <summary>A friend has connected an account, and the player has not been shown it.</summary>
    bool IsThereUnclaimedFacebookFriend();

    /// <summary>"permanent" without a bonus event; none without the feature.</summary>
    string? GetAnalyticsEventId();

    int GetPriority();
}

/// <summary>Knows what an invited player may win.</summary>
public interface IInviteeService
{
    /// <summary>False when there is nothing to tell the player now.</summary>
    bool TryGetInviteeChallengeViewData([NotNullWhen(true)] out InviteFriendsWelcomeChallengeViewData? viewData);
}

/// <summary>Takes what the events bring, and prepares the pop-ups.</summary>
public interface IInviteFriendsController
{
    void OnDataUpdated(IInviteFriendsData data, LiveOpEventState state);

    void EndSingleEvent(IInviteFriendsData data);

    /// <summary>None while the feature's event doesn't run.</summary>
    InviteFriendsMainPopupData? CreatePopupData(RequestFrom requestFrom, string? impressionSource);

    bool TryGetMainPopupAsset([NotNullWhen(true)] out IAsset? asset);

    bool TryGetWelcomeChallengePopupAsset([NotNullWhen(true)] out IAsset? asset);
}
