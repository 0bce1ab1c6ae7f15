using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress.Steps;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.Tournaments.Views;

/// <summary>An event's badge in the lobby: its time, the player's rank, and the points that have come since the last look.</summary>
public class TournamentIconView : IconView
{
    private readonly TournamentRankComponent _rank = new();
    private readonly TournamentAccumulationComponent _accumulation;
    private readonly Picture _loader = new("icons/loading", "Loader") { Size = new(96), Active = false };
    private readonly RoundPictures _iconsPerRound = new("Round");
    private readonly TournamentBadgeMultiplierBarComponent _multiplierBar = new();
    private readonly GenericProgressViewController _multiplierViewController;
    private readonly TimerView _timer;
    private Tween? _spin;
    private Task _pointsInTheAir = Task.CompletedTask;
    private int _shownRank;

    public TournamentIconView()
    {
        Tile = IconTile.Make("icons/cup", this);
        _timer = new(Tile.CaptionLabel, TimeFormatterKind.LegacyDurationFormatter);
        _multiplierViewController = new() { BarComponent = _multiplierBar };
        _accumulation = new(Tile.Icon);
        Tile.Content = [_timer, _rank, _rank.Mark, _loader, _accumulation, _accumulation.Text, _iconsPerRound, _multiplierBar.Mark, _multiplierBar];
        (Tile.Name, Tile.CaptionStrip.Active) = ("Tournament badge", true);
    }

    protected EventBadge Tile { get; }

    protected TournamentBadgeViewData Data { get; private set; } = null!;

    /// <summary>It has climbed since the last look, or is at its top.</summary>
    private bool HasMultiplierNews =>
        Data.CurrentStreakMissionIndex > (Data.TournamentLiveOpModel.LastSeenStreakState?.MissionIndex ?? 0) || Data.CurrentStreakMissionIndex == Data.LastStreakMissionIndex;

    public override void Initialize(IIconData data)
    {
        UpdateData((TournamentBadgeViewData)data);
        Tile.Name = $"Badge {data.Id}";
        _multiplierViewController.Init();
        base.Initialize(data);
        HandleBadgeRankIndicator();
        HandleTournamentStatusBadgeIndicator();
    }

    public void UpdateData(TournamentBadgeViewData data) => Data = data;

    public override void OnClickOnline() => SignalBus.Get<TournamentBadgeClickedSignal>().Invoke(Data.Id);

    public void ShowHideToggleIconLoader(bool show)
    {
        _spin?.Kill();
        _loader.Active = show;
        _spin = show ? _loader.TurnBy(new(0, 0, -360), 1).Ease(Ease.Linear).Loops(-1).Unscaled() : null;
    }

    public virtual void HandleBadgeRankIndicator()
    {
        var (former, rank) = (_shownRank, _shownRank = Data.CurrentUserStateData.Rank >= 1 ? Data.CurrentRank : TournamentLiveOpConst.NoneRank);
        if (rank == TournamentLiveOpConst.NoneRank)
            _rank.HideRank(new());
        else if (rank < former)
            _rank.ShowProgress(new(rank));
        else
            _rank.ShowIdleProgress(new(rank));
        _iconsPerRound.Dress(Tile.Icon, Data.CurrentUserStateData.Round);
    }

    public virtual void HandleTournamentStatusBadgeIndicator()
    {
        ShowHideToggleIconLoader(false);
        var user = Data.CurrentUserStateData;
        var hasRewards = user.Rank >= 1 && Data.RoundConfigData is { } round && (round.CompensationRewards?.Rewards.Count > 0 || round.RoundRewards?.Count >= user.Rank);
        if (!user.IsFinal && Data.ViewData.TimeLeft.Value > TimeSpan.Zero && Data.TournamentLiveOpData.Status != LiveOpConst.CompensationPeriod)
        {
            if (user.Status == LeaderboardUserStatus.PreEnroll)
                Say("TOURNAMENT_BADGE_START");
            else
                Count(Data.ViewData.TimeLeft);
        }
        else if (hasRewards)
        {
            Say("TOURNAMENT_BADGE_CLAIM");
        }
        else
        {
            Say("TOURNAMENT_BADGE_FINISHED");
            SignalBus.Get<TournamentIconFinishedStatusDisplayedSignal>().Invoke(Data.Id);
        }
    }

    public void BadgeResetStatus()
    {
        _shownRank = TournamentLiveOpConst.NoneRank;
        _rank.HideRank(new());
        Count(Data.ViewData.TimeLeft);
    }

    /// <summary>The lobby doesn't wait for the points in the air.</summary>
    public virtual Task HandlePointsAccumulation(long totalAccumulatedPoints)
    {
        Data.TournamentLiveOpModel.UpdateLastSeenScore(Data.TournamentLiveOpModel.LastSeenScore + totalAccumulatedPoints);
        if (totalAccumulatedPoints > 0)
            TournamentLayout.Play(_pointsInTheAir = _accumulation.ShowAccumulation(new(totalAccumulatedPoints)));
        return Task.CompletedTask;
    }

    public bool CanShowProgress(TournamentBadgeAccumulationViewData accumulation) => Data.TournamentLiveOpData.IsTournament
        ? HasMultiplierNews && _multiplierViewController.CanShowProgress(accumulation.genericProgressViewData?.ProgressSteps)
        : Data.TournamentLiveOpData.IsStreakQuest || accumulation.totalAccumulatedPoints > 0;

    /// <summary>Follows the points, and the lobby doesn't wait for it either.</summary>
    public Task ShowProgress(TournamentBadgeAccumulationViewData accumulation)
    {
        if (!IsDestroyed && CanShowProgress(accumulation))
            TournamentLayout.Play(ShowMultiplier(accumulation.genericProgressViewData?.ProgressSteps));
        return Task.CompletedTask;
    }

    // It lives on behind the levels, and comes into sight with the lobby.
    protected override void OnCreate()
    {
        base.OnCreate();
        Subscriptions.Of(this).On<ReturnToLobbySignal>(() => TournamentLayout.Play(Appear()));
    }

    protected override void OnEnable() => TournamentLayout.Play(Appear());

    /// <summary>Writes a word in the timer's place.</summary>
    protected void Say(string key)
    {
        _timer.BindTimer(null);
        Tile.Caption = Text.Of(key);
    }

    protected void Count(BindableProperty<TimeSpan> timeLeft)
    {
        // The timer would take the key of a word for its own.
        Tile.Caption = " ";
        _timer.BindTimer(timeLeft);
    }

    private async Task ShowMultiplier(List<List<GenericProgressComponentData?>>? steps)
    {
        await _pointsInTheAir;
        await _multiplierViewController.ShowProgress(steps, DestroyToken);
    }

    private async Task Appear()
    {
        await Wait.Until(() => Data != null, DestroyToken);
        TournamentAnalyticTriggerType.BadgeAppeared.Raise(Data.Id);
        SignalBus.Get<TournamentIconViewEnableSignal>().Invoke(Data.Id);
    }

    [Template(TournamentLayout.Folder + "Badge")]
    private static SceneObject Build() => new TournamentIconView().Tile;
}
