using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Tournaments;

/// <summary>The player's score has changed in the event of this id.</summary>
public sealed class TournamentUserScoreChanged : IdentitySignal<string>;
