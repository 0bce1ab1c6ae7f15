using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Rounds;
using Oravine.Game.Events.Tournaments.Views;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.Play.AreYouSure.Achievements;

namespace Oravine.Game.Events.Tournaments.Stakes;

/// <summary>What a lost level costs in an event: the next multiplier, or the next step.</summary>
public sealed class TournamentLiveOpAreYouSureAchievement(
    string id, string type, string subType, IAsset asset, IGenericProgressService progress, ITournamentStatesProvider states, IOfflineService offline) : IAreYouSureAchievement
{
    public string Type => type;

    public string SubType => subType;

    public int Amount => IsTournament ? NextMultiplier : (int)Math.Min(states.CurrentScore + 1, states.TargetPoint);

    public IAsset ContentAsset => asset;

    public AreYouSureItemTemplate? ContentPrefab { get; set; }

    public IAreYouSureContentItemData ContentData => new TournamentAreYouSureContentItemData(id, Amount, states.TargetPoint, states.CurrentRoundIndex);

    private bool IsTournament => type == TournamentLiveOpConst.Tournament;

    private int NextMultiplier => progress.GetData(id) is { Config.Missions: { } missions, State.MissionIndex: var index and >= 0 } && index < missions.Count
        ? missions[Math.Min(index + 1, missions.Count - 1)].PointsMultiplier
        : 1;

    public bool ShouldDisplay() => !offline.IsOffline && states.CurrentUserLeaderboardStateData is { Status: LeaderboardUserStatus.Started, IsFinal: false }
        && (IsTournament ? progress.GetData(id)?.State is { MissionIndex: >= 0 } : Amount > 0);
}

public sealed record TournamentAreYouSureContentItemData(string EventId, int Amount, int Total, int CurrentRound) : IAreYouSureContentItemData;

/// <summary>The event's picture, in a race that of the round, beside what is at stake.</summary>
public sealed class TournamentAreYouSureContentItemView(RewardTile tile, RoundPictures? iconsPerRound, Func<TournamentAreYouSureContentItemData, string> words)
    : Component, IAreYouSureContentItemView
{
    public void Init(IAreYouSureContentItemData itemData)
    {
        if (itemData is not TournamentAreYouSureContentItemData stake)
            return;
        tile.Amount.Text = words(stake);
        iconsPerRound?.Dress(tile.Icon, stake.CurrentRound);
        TournamentAnalyticTriggerType.AreYouSurePopupDisplayed.Raise(stake.EventId);
    }

    [Template(TournamentLayout.Folder + "MultiplierStake")]
    private static SceneObject BuildMultiplier() => Build(null, stake => $"X{stake.Amount}");

    [Template(TournamentLayout.Folder + "StepStake")]
    private static SceneObject BuildStep() => Build(new("Round"), stake => $"{stake.Amount}/{stake.Total}");

    private static RewardTile Build(RoundPictures? icons, Func<TournamentAreYouSureContentItemData, string> words)
    {
        var tile = new RewardTile("icons/cup", "0");
        tile.Add(new TournamentAreYouSureContentItemView(tile, icons, words));
        if (icons != null)
            tile.Add(icons);
        return tile;
    }
}
