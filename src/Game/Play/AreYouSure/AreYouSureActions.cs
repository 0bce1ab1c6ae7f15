using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Ads.Interstitials;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels.Expert;

namespace Oravine.Game.Play.AreYouSure;

public sealed class AreYouSureActions(
    IAreYouSureReviveService revives, IConfigDefaultsService configDefaults, Lazy<SettingsPopupNameResolver> settings, IActionSequencerService sequencer,
    IBetweenLevelsEventsProvider betweenLevels, IGumbrookGameDataModel gameData, LostLevelExit exit) : IAreYouSureActions
{
    private bool ShowPreBoosterPopupOnQuit => configDefaults.GetToggle("are_you_sure_show_pre_booster_popup_on_quit_350", false);

    private bool ShowInterstitialOnQuit => configDefaults.GetToggle("interstitial_on_quit", false);

    public void OutOfSpacePlayOn() => PlayOn(AreYouSureReason.OutOfSpace);

    public void OutOfSpaceAdsShown() => PlayOnForVideo();

    public void OutOfTimePlayOn() => PlayOn(AreYouSureReason.OutOfTime, InventorySpendReason.MoreTime);

    /// <summary>Time for a video comes without the revive's rewards.</summary>
    public void OutOfTimeAdsShown()
    {
        revives.PerformAddTime(playOn: false);
        ClosePopup();
    }

    public void BombPlayOn()
    {
        if (revives.PerformBombUndo())
            AnnounceRevive();
    }

    public void BombAdsShown()
    {
        revives.PerformFreeBombUndo();
        AnnounceRevive();
    }

    public void FreeOutOfSpace()
    {
        revives.PerformFreeBombUndo();
        AnnounceRevive();
        gameData.UseFreeOutOfSpace();
    }

    public void QuitLevel()
    {
        const ButtonLocation location = ButtonLocation.AreYouSureScreenQuitButton;
        new QuitLevelCommand().Execute();
        var shown = betweenLevels.ShowEvent("areYouSure");
        // Asked for first, so that the way on waits behind the advert.
        if (ShowInterstitialOnQuit)
            SignalBus.Get<ShowInterstitialAdSignal>().Invoke(InterstitialAdTrigger.LevelFail);
        if (ShowPreBoosterPopupOnQuit)
        {
            UIContainer.Instance!.ScreenManager.CloseScreen(settings.Value.GetName());
            sequencer.AddAction(SequenceKind.Level, new OpenPreBoosterOnQuitAction(shown + 1, () => exit.OpenPreBoosterPopUp(location)));
        }
        else
        {
            Interstitials.AfterWaitingActions(new ReturnToLobbyCommand(location, LevelState.LevelCancelled).Execute, shown);
        }

        Conclude();
    }

    public void FailLevel()
    {
        new QuitLevelCommand().Execute();
        var shown = betweenLevels.ShowEvent("restart");
        SignalBus.Get<ShowInterstitialAdSignal>().Invoke(InterstitialAdTrigger.LevelFail);
        sequencer.AddAction(SequenceKind.Level, new OpenPreBoosterOnFailLevelAction(shown + 1, () => exit.OpenPreBoosterPopUp(ButtonLocation.FailScreenRestartButton)));
        Conclude();
    }

    public void Continue() => ClosePopup();

    public void IcePlayOn() => PlayOn(AreYouSureReason.Ice);

    public void IceAdsShown() => PlayOnForVideo();

    public void WeightPlayOn() => PlayOn(AreYouSureReason.Weight);

    public void WeightAdsShown() => PlayOnForVideo();

    public void ConePlayOn() => PlayOn(AreYouSureReason.Cone);

    public void ConeAdsShown() => PlayOnForVideo();

    public void LockedJellyPlayOn() => PlayOn(AreYouSureReason.LockedJelly);

    public void LockedJellyAdsShown() => PlayOnForVideo();

    public void CupcakeTrayPlayOn() => PlayOn(AreYouSureReason.CupcakeTray);

    public void CupcakeTrayAdsShown() => PlayOnForVideo();

    public void CratePlayOn() => PlayOn(AreYouSureReason.Crate);

    public void CrateAdsShown() => PlayOnForVideo();

    public void NestedJellyPlayOn() => PlayOn(AreYouSureReason.NestingJelly);

    public void NestedJellyAdsShown() => PlayOnForVideo();

    private static void AnnounceRevive() => SignalBus.Get<AreYouSureReviveSignal>().Invoke();

    private static void ClosePopup() => SignalBus.Get<AreYouSureClosePopupSignal>().Invoke();

    // Last: whoever hears of the cancelled level still finds the attempt as it was.
    private static void Conclude()
    {
        ClosePopup();
        SignalBus.Get<ExpertLevelAttemptExitedSignal>().Invoke();
    }

    private void PlayOn(AreYouSureReason reason, InventorySpendReason spendReason = InventorySpendReason.PlayOn)
    {
        if (revives.TryUseRevive(reason, spendReason))
            AnnounceRevive();
    }

    private void PlayOnForVideo()
    {
        revives.UseRewardedAdPlayOn();
        AnnounceRevive();
    }
}
