/*
 * Wraps one request to the interstitial service in a game action. Run starts Show and doesn't wait
 * for it; Show sends a success or an error signal by the result and then completes the action. An
 * interruption cancels the token that the service was given.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;

namespace Oravine.Game.Economy.Ads.Interstitials;

/// <summary>Lets an advert have its turn between two levels, and tells what became of it.</summary>
public sealed class ShowInterstitialAdAction(IInterstitialAdsService service, InterstitialAdTrigger trigger, int priority) : GameAction(priority)
{
    private readonly CancellationTokenSource _cancellation = new();

    public override void Run()
    {
        base.Run();
        // The base call may leave the action already over, and then no advert is asked for.
        if (!IsOver)
            Show().Forget();
    }

    protected override void OnInterrupted() => _cancellation.Cancel();

    private async Task Show()
    {
        try
        {
            var (isSuccessful, error) = await service.Show(trigger, _cancellation.Token);
            if (isSuccessful)
                SignalBus.Get<InterstitialAdsSuccessSignal>().Invoke(trigger.GetEnumMemberValue());
            else
                SignalBus.Get<InterstitialAdsErrorSignal>().Invoke(error);
        }
        catch (OperationCanceledException e)
        {
            CoreLogger.LogError($"ShowAd cancelled. Exception: {e}", InterstitialAdsConst.Tag);
        }
        catch (Exception e)
        {
            CoreLogger.LogError($"Exception invoked in TryShowAd. Exception message: {e}", InterstitialAdsConst.Tag);
        }
        finally
        {
            // Reached after a result, a cancellation and an exception alike, so a failed advert
            // can't leave the action open.
            Complete();
        }
    }
}
