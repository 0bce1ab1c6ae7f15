using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Tooltips;

namespace Oravine.Game.Economy.Ads.Rewarded;

/// <summary>
/// A button that offers something for a watched advert. While one is looked for the player may leave; from then on nothing
/// else takes taps until it is over, and the reward is given once.
/// </summary>
public abstract class RewardedAdsViewController : Component
{
    private readonly Subscriptions _subscriptions = new();
    private readonly LoadingCircle _circle = new();
    private CancellationTokenSource _cancellation = new();
    private bool _tryToShowAd;

    /// <param name="placementKey">One of <see cref="RewardedAdsConsts"/>.</param>
    /// <param name="reward">The icon of what there is to earn.</param>
    protected RewardedAdsViewController(string placementKey, string? reward = null)
    {
        PlacementKey = placementKey;
        Button = new("", OnClick, Tone.Yellow, "icons/video") { Name = "Watch", Size = new(440, 144), Active = false };
        Button.Face.Add(new Picture("icons/loading") { Size = new(64), MinSize = new(64), SiblingIndex = 0, Active = false, Content = [_circle] });
        if (reward != null)
            Button.Face.Add(new Picture(reward) { Size = new(76), MinSize = new(76), Shadow = 6 });
        Button.Add(this);
    }

    /// <summary>The advert was watched, and what it was watched for is given.</summary>
    public event Action? AdsShown;

    public SmallButton Button { get; }

    public bool IsRewardedAdEnabled => Service.CanShow(PlacementKey);

    protected string PlacementKey { get; set; }

    protected IRewardedAdsPlacementData? Config => Service.GetConfig(PlacementKey);

    // A button that a screen makes later is injected by nobody.
    private IRewardedAdsService Service { get => field ??= QiroApplication.RootContainer.Resolve<IRewardedAdsService>(); set; }

    [Inject]
    public void Inject(IRewardedAdsService rewardedAdsService) => Service = rewardedAdsService;

    public void OnClick() => TryToShowAd().Forget();

    /// <summary>Gives a wait for an advert up and brings the button to rest.</summary>
    public virtual void Deactivate()
    {
        Button.Active = false;
        Cancel();
    }

    /// <summary>Gives a wait for an advert up.</summary>
    public void Cancel()
    {
        _cancellation.Cancel();
        _cancellation = new();
    }

    /// <summary>Derived ones give the reward first.</summary>
    protected virtual void AdShownSuccessfully() => AdsShown?.Invoke();

    protected override void OnEnable() => SignalBus.Get<AdSlotCreatedSignal>().Invoke(new(AdUnitTypeHelper.Rewarded, PlacementKey));

    protected override void OnDisable() => Cancel();

    private async Task TryToShowAd()
    {
        if (_tryToShowAd)
            return;

        _tryToShowAd = true;
        BlockClicks();
        SignalBus.Get<RewardedAdsButtonClickSignal>().Invoke(PlacementKey);
        SignalBus.Get<AdWatchButtonClickedSignal>().Invoke(new(AdUnitTypeHelper.Rewarded, PlacementKey));
        _subscriptions.On(SignalBus.Get<RewardedAdsLoadingSignal>(), ShowLoader);
        _subscriptions.On(SignalBus.Get<RewardedAdsFinishedLoadingSignal>(), HideLoader);
        try
        {
            var (isSuccessful, error) = await Service.ShowAd(PlacementKey, _cancellation.Token);
            if (isSuccessful)
                AdShownSuccessfully();
            else
                ShowErrorToolTip(error);
        }
        catch (OperationCanceledException e)
        {
            // The player has left while an advert was looked for.
            CoreLogger.Log($"RewardedAdsViewController - ShowAd cancelled. Exception: {e}");
        }
        catch (Exception e)
        {
            CoreLogger.LogError($"RewardedAdsViewController - Exception invoked. Exception message: {e}");
        }
        finally
        {
            _subscriptions.Clear();
            UnblockClicks();
            SetLoading(false);
            _tryToShowAd = false;
        }
    }

    private void ShowLoader(string placement)
    {
        SetLoading(true);
        UnblockClicks();
    }

    private void HideLoader()
    {
        SetLoading(false);
        BlockClicks();
    }

    private void SetLoading(bool isLoading)
    {
        Button.Icon.Active = !isLoading;
        if (isLoading)
            _circle.Activate();
        else
            _circle.Deactivate();
    }

    private void BlockClicks() => UIContainer.Instance?.BlockInputPriority(this);

    private void UnblockClicks() => UIContainer.Instance?.DontBlockInputPriority(this);

    private void ShowErrorToolTip(RewardedAdsError error)
    {
        var key = error switch
        {
            RewardedAdsError.NoConnection => "NO_INTERNET_WARNING",
            RewardedAdsError.CantFindAd => "ads_error_cant_find_ad",
            _ => null,
        };
        if (key == null)
            return;

        SignalBus.Get<ShowTooltipSignal>().Invoke(new(
            GenericTextTooltip.Asset, new GenericTextTooltipData(Button, key, Text.Of(key).ToString(), 0.05f), new(), CancellationToken.None,
            ShouldCloseOthers: true, ShouldCloseByTime: true, ShouldCloseByClick: true));
        SignalBus.Get<RewardedAdsErrorTooltipShownSignal>().Invoke(new(PlacementKey, $"{error}"));
    }
}
