/*
 * Runs the banner as one queued action: it listens for the player's input, awaits the view's show
 * and completes when that is over. Interaction, interruption and the owner of the source all work
 * through the same cancellation, which ends the wait in the view and leads to the hide. The
 * subscriptions last only as long as RunAsync.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Home.Profile.SocialProof;

/// <summary>Shows the banner, and takes it away as soon as the player does anything.</summary>
/// <param name="cts">Its owner cancels and releases it when the level ends.</param>
public sealed class SocialProofInLevelBannerGameAction(
    int priority, SocialProofData data, LevelDifficulty difficulty, SocialProofInLevelBannerView bannerView, CancellationTokenSource cts) : GameAction(priority)
{
    private readonly Subscriptions _subscriptions = new();

    public override void Run()
    {
        base.Run();
        if (IsOver)
            return;
        // A level that ended while the action was queued has cancelled the source. The banner is
        // then skipped, but the action still has to complete.
        if (cts.IsCancellationRequested)
            Complete();
        else
            RunAsync(cts.Token).Forget(SocialProofConst.LogTag);
    }

    protected override void OnInterrupted() => OnPlayerInteracted();

    private async Task RunAsync(CancellationToken token)
    {
        try
        {
            Subscribe();
            await bannerView.PlayShowAsync(data, difficulty, token);
        }
        catch (OperationCanceledException)
        {
            // The hide is not given the token, because a cancelled one would end its wait at once.
            await bannerView.PlayHideAsync();
        }
        catch (Exception e)
        {
            Logger?.Error($"Social proof in-level UI failed unexpectedly. {e.Message}", SocialProofConst.LogTag);
        }
        finally
        {
            _subscriptions.Clear();
            Complete();
        }
    }

    private void Subscribe()
    {
        // Held in a local, so that the event is removed from the same object to which it was
        // added.
        var opened = UIContainer.Instance!.ScreenManager.ScreenOpenedEventHandler;
        _subscriptions
            .On<SocialProofBannerDismissRequestedSignal>(OnPlayerInteracted)
            .On<VedevIvuveMachineClickedSignal>(OnPlayerInteracted)
            .On<VedevIvuveBoosterActivatedSignal>(OnPlayerInteracted)
            .On<VedevIvuveBoosterCannotUseSignal>(OnPlayerInteracted)
            .On<VedevIvuveClawBoosterClickedSignal>(OnPlayerInteracted)
            .On<VedevIvuvePropellerBoosterClickedSignal>(OnPlayerInteracted)
            .On<VedevIvuveShooterPickerBoosterStartedSignal>(OnPlayerInteracted)
            .On<VedevIvuveMergeBoosterActivatedSignal>(OnPlayerInteracted)
            .On<VedevIvuveJokerActivatedSignal>(OnPlayerInteracted)
            .On<VedevIvuveAddSlotBoosterActivatedSignal>(OnPlayerInteracted)
            .On<VedevIvuvePreBoosterUsedSignal>(OnPlayerInteracted)
            .On(add => opened.PopUpOpenedInLevelEvent += add, remove => opened.PopUpOpenedInLevelEvent -= remove, OnPlayerInteracted);
    }

    private void OnPlayerInteracted()
    {
        // Several signals may follow one tap, and the first is enough. The check also keeps a late
        // one from calling Cancel on a source that the owner has cancelled and disposed, which
        // would throw.
        if (!cts.IsCancellationRequested)
            cts.Cancel();
    }
}
