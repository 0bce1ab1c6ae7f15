using System.Runtime.CompilerServices;
using Oravine.Game.Base.Foundation.Logging;

namespace Oravine.Game.Home.Social.InviteFriends;

/// <summary>The names that the backend, the stored data and the log know the feature by.</summary>
public static class InviteFriendsConst
{
    /// <summary>The type of the event that adds rewards for a while.</summary>
    public const string LiveOpInviteFriendsEventType = "invite_friends_bonus";

    /// <summary>The type of the event that carries the feature.</summary>
    public const string PermanentInviteFriendsEventType = "invite_friends";

    public const string InviteFriendsErrorTag = "InviteFriends";
    public const string InviteFriendsTutorialId = "InviteFriendsFtue";
    public const string ELIGIBLE = "ELIGIBLE";
    public const string FUTURE = "FUTURE";
    public const string ACTIVE = "ACTIVE";

    /// <summary>A mark of the tutorial: the player has met the feature, and keeps it.</summary>
    internal const string UnlockedMark = "is_feature_unlocked";

    /// <summary>A mark of the tutorial: the invited player was greeted.</summary>
    internal const string WelcomedMark = "is_welcome_popup_shown";

    /// <summary>The priority of the feature's pop-ups where no event gives one.</summary>
    internal const int DefaultPriority = 40;
}

/// <summary>Writes to the log under the name of the file that calls it.</summary>
public static class InviteFriendsLog
{
    public static void Log(string? message, [CallerFilePath] string callerFilePath = "") => SignedLog.Info(nameof(InviteFriendsLog), message, callerFilePath);

    public static void LogError(string? message, [CallerFilePath] string callerFilePath = "") => SignedLog.Error(nameof(InviteFriendsLog), message, callerFilePath);
}
