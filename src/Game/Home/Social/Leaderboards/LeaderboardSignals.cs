using Oravine.Game.Base.Common;

namespace Oravine.Game.Home.Social.Leaderboards;

/// <summary>The tabs of the leaderboard.</summary>
public enum LeaderboardToggleType
{
    Global = 0,
    Country = 1,
    Friends = 2,
    Teams = 3,
}

/// <summary>A tab as the player saw it; -1 stands for what is not known.</summary>
public sealed record LeaderboardImpressionPayload(LeaderboardToggleType LeaderboardToggleType, string? Source, int Friends = -1, int Rank = -1);

public sealed class LeaderboardImpressionSignal : Signal<LeaderboardImpressionPayload>;

/// <summary>A button of the friends' tab was pressed: "facebook_login" or "invite_friends".</summary>
public sealed class LeaderboardPopupClickSignal : Signal<string>;

/// <summary>The explanation of a tab is shown.</summary>
public sealed class SendFeatureInfoPopupImpressionSignal : Signal<LeaderboardToggleType>;

/// <summary>So many friends were left out because their data is incomplete.</summary>
public sealed class LeaderboardFriendMissingDataSignal : Signal<int>;

/// <summary>The friends' board has other friends, or their teams are known now.</summary>
public sealed class FriendsLeaderboardUpdatedSignal : Signal;
