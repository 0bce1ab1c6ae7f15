using Oravine.Game.Base.Common;
using Oravine.Game.Events.Tournaments.Reports;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Tooltips;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress.Steps;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.Tournaments.Views;

/// <summary>A table, the lanes of a race, a path.</summary>
public interface ILeaderboardView
{
    /// <summary>Does not wait for what it plays.</summary>
    void HandleLeaderboardEntries(TournamentLeaderboardViewData viewData);
}

/// <summary>The page on which an event shows how all players stand.</summary>
public abstract class TournamentBasePopupView : PopupViewBase, IPopupDataInitializable<TournamentLeaderboardViewData>
{
    private readonly Pill _time = Pill.Timer();
    private readonly TimerView _timer;
    private bool _popupClosed;

    protected TournamentBasePopupView() => (_timer, XButton) = (TimerViewWithEnd.On(_time), new(OnXButtonDown));

    /// <summary>What it had to show has led to the goal.</summary>
    public event Action? OnViewScenarioFinish;

    protected TournamentLeaderboardViewData Data { get; private set; } = null!;

    protected string EventId => Data.ViewData.Id;

    protected CloseButton XButton { get; }

    /// <summary>What the report of the closing names.</summary>
    protected string? CloseSource { get; set; }

    protected abstract ILeaderboardView LeaderboardView { get; }

    public virtual void Initialize(TournamentLeaderboardViewData data)
    {
        Data = data;
        _timer.BindTimer(data.ViewData.TimeLeft);
    }

    public virtual void ShowProgress(GenericProgressViewData viewData) { }

    public void ShowLeaderboard(TournamentLeaderboardViewData viewData)
    {
        LeaderboardView.HandleLeaderboardEntries(viewData);
        SignalBus.Get<TournamentLeaderboardPopupShownSignal>().Invoke(EventId);
    }

    public virtual void OnXButtonDown()
    {
        if (_popupClosed)
            return;
        TournamentAnalyticTriggerType.LeaderboardXButtonClicked.Raise(EventId, Data.Source);
        CloseSource = LiveOpConst.XClicked;
        Close();
    }

    public void OnInfoButtonDown()
    {
        SignalBus.Get<TournamentInfoButtonClickedSignal>().Invoke(EventId);
        SignalBus.Get<TournamentOnInfoButtonClickedSignal>().Invoke(EventId);
        TournamentAnalyticTriggerType.LeaderboardInfoButtonClicked.Raise(EventId, Data.Source);
    }

    public override void Close()
    {
        if (_popupClosed)
            return;
        _popupClosed = true;
        SignalBus.Get<CloseTooltipSignal>().Invoke();
        base.Close();
        TournamentAnalyticTriggerType.LeaderboardPopupClosed.Raise(EventId, CloseSource);
        OnClosing();
    }

    /// <summary>Called once, and not when the program quits.</summary>
    protected virtual void OnClosing() { }

    protected void InvokeViewScenarioFinish() => OnViewScenarioFinish?.Invoke();

    protected Slot BuildPage(string name, Element ground, params Element[] content) =>
        TournamentLayout.Page(name, this, ground, _time, TournamentLayout.Info(OnInfoButtonDown), XButton, content);

    // The rows come in while the page does.
    protected override Task PopIn()
    {
        ((Element)Owner).Alpha = 0;
        ((Element)Owner).FadeTo(1, 0.2f).Unscaled();
        return Task.CompletedTask;
    }

    protected override Task PopOut()
    {
        Tweens.Kill(Owner);
        return ((Element)Owner).FadeTo(0, 0.15f).Unscaled().Finished();
    }
}

/// <summary>The table of a tournament, below its multiplier.</summary>
public sealed class TournamentPopupView : TournamentBasePopupView
{
    private const float SceneryHeight = 875;

    private readonly TournamentPopupMultiplierBarComponent _multiplierBar = new(1026);
    private readonly LeaderboardView _leaderboardView = new();

    protected override ILeaderboardView LeaderboardView => _leaderboardView;

    public override void ShowProgress(GenericProgressViewData viewData) => _multiplierBar.Show(viewData);

    [Template(TournamentLayout.Folder + "Leaderboard")]
    private static SceneObject Build()
    {
        var view = new TournamentPopupView();
        view._leaderboardView.Element.Inset = new(0, 0, SceneryHeight + 194, 0);
        return view.BuildPage(
            "Tournament table", new Plate(Moulds.Bar with { Radius = 0 }) { Inset = default }, new SceneryHeader("headers/tournament", SceneryHeight),
            view._multiplierBar.Element.At(Side.Top, 0, -SceneryHeight - 42), view._leaderboardView.Element);
    }
}
