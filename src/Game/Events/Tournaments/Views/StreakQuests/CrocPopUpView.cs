using Oravine.Game.Base.Common;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

/// <summary>The page of a streak quest's path. A winner's first wish to close it leads on to the result.</summary>
public sealed class CrocPopUpView : TournamentBasePopupView
{
    private readonly CrocLeaderboardView _path = new();
    private readonly CrocGrandPrizeView _grandPrize = new();
    private readonly Label _description = new(name: "Description") { Anchor = Side.Bottom, Offset = new(0, 110), Size = new(1040, 90), Style = Lettering.Edged(54) };
    private readonly Label _fell = new(Text.Of("CROC_FELL"), "Fell") { Anchor = Side.Bottom, Offset = new(0, 205), Size = new(1040, 90), Style = Lettering.Edged(54), Active = false };
    private readonly Button _tapToContinue;
    private bool _winScenarioPlayed;

    public CrocPopUpView() => _tapToContinue = new("Continue", Close) { Inset = default, PressedScale = 1, AnswersHover = false };

    protected override ILeaderboardView LeaderboardView => _path;

    public override void Initialize(TournamentLeaderboardViewData data)
    {
        if (data.Source is LiveOpConst.Restart or LiveOpConst.ContinueWinScreen)
        {
            SignalBus.Get<SaveCurrentCameraSizeSignal>().Invoke();
            SignalBus.Get<UpdateCameraSizeForLobbySignal>().Invoke();
        }

        base.Initialize(data);
        (CloseSource, _tapToContinue.Active) = (data.Source, data.ShouldShowTapToContinue);
        _description.Text = data.ShouldShowTapToContinue ? Text.Of("CROC_TAP_TO_CONTINUE") : Text.Of("CROC_GOAL", "Win {0} levels in a row!", data.TargetPoint);
        _grandPrize.ShowPrize(data.GrandPrize);
        _path.OnWinnerScenarioFinish += () => HandOver();
        _path.OnFell += () => _fell.Active = true;
    }

    public override void Close()
    {
        if (!Data.LeaderboardUserStateData.IsWinner || !HandOver())
            base.Close();
    }

    // Closed by its cross, it leaves the camera to the next level, which sets its own size.
    protected override void OnClosing()
    {
        if (CloseSource == LiveOpConst.Restart)
            SignalBus.Get<UpdateLastCameraSizeSignal>().Invoke();
        if (Data.PlayerScore == Data.TargetPoint)
            SignalBus.Get<TournamentInvokePopupSignal>().Invoke(EventId, Data.Source);
    }

    private bool HandOver()
    {
        if (_winScenarioPlayed)
            return false;
        _winScenarioPlayed = true;
        InvokeViewScenarioFinish();
        return true;
    }

    [Template(TournamentLayout.Folder + "Path")]
    private static SceneObject Build()
    {
        var view = new CrocPopUpView();
        return view.BuildPage(
            "Streak quest", new Picture(null, "Ground") { Inset = default }, view._path.Element, view._grandPrize.At(Side.Top, 0, -380), view._description, view._fell, view._tapToContinue);
    }
}
