using Oravine.Game.Base.Common;

namespace Oravine.Game.Teams.Service;

/// <summary>The team that the player has created is the current one now.</summary>
public sealed class TeamCreatedSignal : Signal<TeamData>;

/// <summary>The current team is another one now.</summary>
public sealed class TeamJoinedSignal : Signal<TeamData>;

/// <summary>The player had a team, and has none now.</summary>
public sealed class TeamLeftSignal : Signal;

/// <summary>The current team was set, changed or not; null for none.</summary>
public sealed class TeamUpdatedSignal : Signal<TeamData?>;

/// <summary>A search has succeeded: its query, as it was typed.</summary>
public sealed class TeamSearchPerformedSignal : Signal<string>;

/// <summary>The team with this id has turned the player's request down.</summary>
public sealed class TeamJoinRequestDeniedSignal : Signal<string>;

/// <summary>Lists of teams may be out of date.</summary>
public sealed class TeamDiscoveryRefreshSignal : Signal;

/// <summary>The player has helped a team mate with a life.</summary>
public sealed class TeamLivesHelpedSignal : Signal;
