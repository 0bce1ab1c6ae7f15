using Oravine.Game.Base.Common;

namespace Oravine.Game.Teams.Service;

/// <summary>The player has helped team mates with lives.</summary>
public sealed class TeamLivesHelpedSignal : Signal;
