using Oravine.Game.Base.Common;
using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.SeasonPass.Badge;

/// <summary>What the pass's badge in the lobby shows.</summary>
public sealed class QiroPassIconViewData : IIconData
{
    public required string Id { get; set; }

    /// <summary>The player has seen all progress.</summary>
    public bool VisualisedAllRewards { get; set; }

    public int Priority { get; set; }

    /// <summary>The points since the badge was last seen, over all missions between.</summary>
    public int AccumulationPoints { get; set; }

    public required BadgeMissionData CurrentMission { get; set; }

    /// <summary>As the badge was last seen.</summary>
    public required BadgeMissionData PreviousMission { get; set; }

    public int UnclaimedRewards { get; set; }

    /// <summary>The missions completed since the badge was last seen.</summary>
    public List<QiroPassMission> NewlyCompletedMissions { get; set; } = [];

    /// <summary>The same in all data of one badge, so a timer stays bound.</summary>
    public required BindableProperty<TimeSpan> TimeLeft { get; init; }

    public QiroPassSaleViewData? Sale { get; set; }
}

/// <summary>The player's place inside one mission.</summary>
/// <param name="Goal">The mission's length in points.</param>
public sealed record BadgeMissionData(int Index, int Goal, int Progress);
