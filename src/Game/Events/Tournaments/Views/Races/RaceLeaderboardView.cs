using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Home.Profile;

namespace Oravine.Game.Events.Tournaments.Views.Races;

/// <summary>Replays on the lanes what has happened since the player's last look: the moves first, then who leads.</summary>
public sealed class RaceLeaderboardView : Component, ILeaderboardView
{
    private const float LaneIntroInitialDelay = 0.3f;
    private const float LaneIntroDuration = 0.12f;

    private readonly Row _raceLanesContainer = new(0, "Lanes") { Dock = Side.Bottom, Offset = new(0, 60) };
    private readonly RewardsHolderView _rewardHolder = RewardHolders.Row(210);
    private readonly RoundPictures _stands = new("Stand");

    // What the prize stands on, above all lanes.
    private readonly Picture _stand = new(null, "Prize's stand") { Anchor = Side.Top, Pivot = Side.Top, Offset = new(0, -626), Size = new(Display.Width, 330), Active = false };
    private readonly RaceLook _look = new(new("Character"), new("Track"), new("Waypoint"));
    private readonly List<RaceLaneView> _lanes = [];
    private Container _container = null!;
    private IPlayerUIPublicInfoService _playerInfo = null!;
    private TournamentLeaderboardViewData _data = null!;

    public RaceLeaderboardView() => Element = new Slot("Race course")
    {
        Inset = default, Content = [_raceLanesContainer, _stand, _rewardHolder.Element.At(Side.Top, 0, -478), _stands, _look.Characters, _look.Tracks, _look.Waypoints, this],
    };

    public Element Element { get; }

    private TournamentLiveOpModel Model => _data.TournamentLiveOpModel;

    private int Round => _data.CurrentRound;

    private int Played => _data.PlayedRounds;

    private bool IsRoundFinished => _data.UserCurrentStatus == LeaderboardUserStatus.Completed;

    [Inject]
    public void Inject(Container container, IPlayerUIPublicInfoService playerInfo) => (_container, _playerInfo) = (container, playerInfo);

    public void HandleLeaderboardEntries(TournamentLeaderboardViewData viewData)
    {
        if (viewData.TournamentViewData?.Entries is not { } entries)
            return;
        _data = viewData;
        _rewardHolder.SetRewards(entries.GetRoundRewardsForRank(1), viewData.TooltipAnalyticData with { Step = 1 });
        _stands.Dress(_stand, viewData.CurrentRound);
        _stand.Active = _stand.Sprite != null;
        foreach (var row in viewData.CreateLeaderboardEntryModels(entries, _playerInfo).OrderByDescending(row => row.isPlayer))
        {
            var lane = new RaceLaneView(row, viewData, _look);
            _container.InjectTree(lane);
            _raceLanesContainer.Add(lane);
            var seen = Model.GetUserLastSeenScore(row.hUserId, Round, Played);
            if (seen < 0)
                Model.UpdateUsersLastSeenScore(row.hUserId, seen = row.accumulationPoints, Round, Played);
            lane.ShowAt(seen);
            _lanes.Add(lane);
        }

        TournamentLayout.Play(Replay(DestroyToken));
    }

    private async Task Replay(CancellationToken token)
    {
        var winner = _lanes.Find(lane => lane.Row.rank == 1);
        var former = _lanes.Find(lane => lane.Row.hUserId == Model.GetLastSeenWinnerId(Round, Played));
        former?.UpdateMedal(Model.GetLastSeenWinnerRank(Round, Played));
        if (IsRoundFinished || Model.GetHasSeenWinnerIdle(Round, Played))
            (former ?? winner)?.PlayWinnerIdleScenario(former == winner && IsRoundFinished && Model.GetHasSeenWinner(Round, Played));

        await PlayIntro(token);
        await MoveToNewScores(token);
        await ShowWinner(winner, former, token);
        if (IsRoundFinished && _data.PlayerScore < _data.TargetPoint)
            SignalBus.Get<TournamentLeaderboardOpenedLoseStateSignal>().Invoke(_data.ViewData.Id);
    }

    private async Task PlayIntro(CancellationToken token)
    {
        if (Model.IsRoundLeaderboardFtueShowed(Round, Played))
            return;
        _lanes.ForEach(lane => lane.PlayStandByScenario());
        await Wait.Seconds(LaneIntroInitialDelay, token);
        foreach (var lane in _lanes)
        {
            lane.PlayLaunchScenario();
            await Wait.Seconds(LaneIntroDuration, token);
        }

        Model.UpdateRoundLeaderboardFtue(Round, Played);
    }

    private async Task MoveToNewScores(CancellationToken token)
    {
        var moved = _lanes.FindAll(lane => lane.ShownScore != lane.Row.accumulationPoints);
        foreach (var lane in moved)
        {
            lane.AnimateCharacterPosition();
            Model.UpdateUsersLastSeenScore(lane.Row.hUserId, lane.Row.accumulationPoints, Round, Played);
        }

        if (moved.Count > 0)
            await Wait.Seconds(moved.Max(lane => lane.TotalMoveDuration), token);
    }

    private async Task ShowWinner(RaceLaneView? winner, RaceLaneView? former, CancellationToken token)
    {
        // A player who has arrived a moment too late leaves the round by the same card.
        if (IsRoundFinished && _data.PlayerScore >= _data.TargetPoint && _lanes[0] != winner)
            _lanes[0].PlayWinnerScenario(roundFinished: true);
        if (winner == null)
        {
            CoreLogger.LogError("RaceLeaderboardView failed to show current winner card for hUserId: ", TournamentLiveOpConst.Race);
            return;
        }

        if (former != null && former != winner && !former.IsCardMaximized)
        {
            former.PlayWinnerOffScenario();
            await Wait.Seconds(RaceLaneView.WinnerCardMoveDuration, token);
        }

        winner.PlayWinnerScenario(IsRoundFinished);
        if (IsRoundFinished)
            Model.UpdateHasSeenWinner(Round, Played, true);
        Model.UpdateHasSeenWinnerIdle(Round, Played, true);
        Model.UpdateLastSeenWinnerId(Round, Played, winner.Row.hUserId ?? "");
        Model.UpdateLastSeenWinnerRank(Round, Played, winner.Row.rank);
    }
}

/// <summary>A theme's pictures for the lanes.</summary>
public sealed record RaceLook(RoundPictures Characters, RoundPictures Tracks, RoundPictures Waypoints);
