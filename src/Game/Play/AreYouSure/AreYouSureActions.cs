using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Play.AreYouSure;

/// <summary>What the pop-up's buttons do.</summary>
public interface IAreYouSureActions
{
    /// <summary>Plays on for coins; with too few the store opens and the pop-up stays.</summary>
    void PlayOn(AreYouSureReason reason);

    /// <summary>Plays on after a video was watched.</summary>
    void AdsShown(AreYouSureReason reason);

    void FreeOutOfSpace();

    /// <summary>The player confirms leaving a running level.</summary>
    void QuitLevel();

    /// <summary>The player has declined every offer after a loss.</summary>
    void FailLevel();

    /// <summary>The player stays in the level.</summary>
    void Continue();
}

public sealed class AreYouSureActions(
    IAreYouSureReviveService revives, IConfigDefaultsService configDefaults, IBetweenLevelsEventsProvider betweenLevels,
    IGumbrookGameDataModel gameData, LostLevelExit exit) : IAreYouSureActions
{
    private bool ShowPreBoosterPopupOnQuit => configDefaults.GetToggle("are_you_sure_show_pre_booster_popup_on_quit_350", false);

    private bool ShowInterstitialOnQuit => configDefaults.GetToggle("interstitial_on_quit", false);

    public void PlayOn(AreYouSureReason reason)
    {
        var isRevived = reason switch
        {
            AreYouSureReason.Bomb => revives.PerformBombUndo(),
            AreYouSureReason.OutOfTime => revives.TryUseRevive(reason, InventorySpendReason.MoreTime),
            _ => revives.TryUseRevive(reason, InventorySpendReason.PlayOn),
        };
        if (isRevived)
            SignalBus.Get<AreYouSureReviveSignal>().Invoke();
    }

    public void AdsShown(AreYouSureReason reason)
    {
        // Time for a video comes without the revive's rewards.
        if (reason == AreYouSureReason.OutOfTime)
        {
            revives.PerformAddTime(playOn: false);
            SignalBus.Get<AreYouSureClosePopupSignal>().Invoke();
            return;
        }

        revives.UseRewardedAdPlayOn();
        SignalBus.Get<AreYouSureReviveSignal>().Invoke();
    }

    public void FreeOutOfSpace()
    {
        revives.PerformFreeBombUndo();
        SignalBus.Get<AreYouSureReviveSignal>().Invoke();
        gameData.UseFreeOutOfSpace();
    }

    public void QuitLevel()
    {
        new QuitLevelCommand().Execute();
        var shown = betweenLevels.ShowEvent("areYouSure");
        if (ShowInterstitialOnQuit)
            SignalBus.Get<ShowInterstitialAdSignal>().Invoke(InterstitialAdTrigger.LevelFail);
        if (ShowPreBoosterPopupOnQuit)
        {
            UIContainer.Instance!.ScreenManager.CloseAllPopUpsUntilScreen();
            OfferAnotherTry(shown, ButtonLocation.AreYouSureScreenQuitButton);
        }
        else
        {
            Interstitials.AfterWaitingActions(new ReturnToLobbyCommand(ButtonLocation.AreYouSureScreenQuitButton).Execute, shown);
        }

        SignalBus.Get<AreYouSureClosePopupSignal>().Invoke();
    }

    public void FailLevel()
    {
        new QuitLevelCommand().Execute();
        var shown = betweenLevels.ShowEvent("restart");
        SignalBus.Get<ShowInterstitialAdSignal>().Invoke(InterstitialAdTrigger.LevelFail);
        OfferAnotherTry(shown, ButtonLocation.FailScreenRestartButton);
        SignalBus.Get<AreYouSureClosePopupSignal>().Invoke();
    }

    public void Continue() => SignalBus.Get<AreYouSureClosePopupSignal>().Invoke();

    private void OfferAnotherTry(int shown, ButtonLocation location) => Interstitials.AfterWaitingActions(() =>
    {
        exit.Watch();
        new RestartCommand(location, ServiceLocator.Get<GameStateManager>()!.GameState).Execute();
    }, shown);
}
