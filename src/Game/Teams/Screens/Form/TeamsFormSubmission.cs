using Oravine.Game.Teams.Service;

namespace Oravine.Game.Teams.Screens.Form;

/// <summary>What a player has filled in of a team.</summary>
/// <param name="MinimumScore">The level from which players may join.</param>
/// <param name="Badge">An id of <see cref="TeamsBadgeIcons"/>.</param>
public readonly record struct TeamsFormSubmission(string Name, string Description, int MinimumScore, TeamType Type, string Badge);
