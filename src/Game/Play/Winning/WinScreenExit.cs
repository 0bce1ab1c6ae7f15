using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Play.Winning;

/// <summary>The two ways out of a win screen. Only the first tap counts: a second one must not take the player past a level.</summary>
public sealed class WinScreenExit(IBetweenLevelsEventsProvider betweenLevels, IActionSequencerService sequencer, EnvironmentManager environment)
{
    // After this time the next level has taken the screen's place, or something stands before it from which the player may come back.
    private const float SecondsUntilNextTry = 0.6f;
    private const float HomeDelay = 0.01f;

    public bool IsLeaving { get; private set; }

    public void Reset()
    {
        Tweens.Kill(this);
        IsLeaving = false;
    }

    public void Continue(WinScreenArguments win, bool skipPreBooster)
    {
        if (!TryLeave())
            return;
        AskForAdvert();
        var action = new WinScreenContinueAction(skipPreBooster, betweenLevels.ShowEvent("ContinueWinScreen") + 1);
        action.Completed += _ => Tween.Call(SecondsUntilNextTry, Reset).Unscaled().For(this);
        action.Cancelled += _ => Reset();
        win.WinScreenAction = WinScreenAction.GoToNextLevel;
        sequencer.AddAction(SequenceKind.Level, action);
    }

    /// <summary>Leads home from the classic win screen, where no advert comes in between.</summary>
    public void GoHomeAtOnce(WinScreenArguments win)
    {
        if (!TryLeave())
            return;
        betweenLevels.ShowEvent("HomeWinScreen");
        LeadHome(win);
        Tween.Call(HomeDelay, () => environment.ReturnToLobbyFromNormal(win, LevelState.LevelWon).Forget()).Unscaled().For(this);
    }

    /// <param name="leaving">Called just before the way home begins; an advert or an event has had its turn by then.</param>
    public void GoHome(WinScreenArguments win, Action? leaving = null)
    {
        if (!TryLeave())
            return;
        AskForAdvert();
        var shown = betweenLevels.ShowEvent("HomeWinScreen");
        LeadHome(win);
        Interstitials.AfterWaitingActions(
            () =>
            {
                leaving?.Invoke();
                environment.ReturnToLobbyFromNormal(win, LevelState.LevelWon).Forget();
            },
            shown);
    }

    private static void AskForAdvert() => SignalBus.Get<ShowInterstitialAdSignal>().Invoke(InterstitialAdTrigger.LevelWin);

    private static void LeadHome(WinScreenArguments win)
    {
        if (win.WinScreenAction == WinScreenAction.GoToNextLevel)
            win.WinScreenAction = WinScreenAction.ReturnToLobby;
    }

    private bool TryLeave()
    {
        if (IsLeaving)
            return false;
        IsLeaving = true;
        return true;
    }
}
