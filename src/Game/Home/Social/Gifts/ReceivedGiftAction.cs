using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Home.Social.Gifts;

/// <summary>A feature's judge and granter of the gifts of its source.</summary>
public interface IGiftReceiver
{
    void ClaimGifts(IReadOnlyList<ReceivedGiftData> giftData);

    void ValidateGifts(IReadOnlyList<ReceivedGiftData> gifts, out List<ReceivedGiftData> validGifts, out List<ReceivedGiftData> invalidGifts);

    bool IsThereValidGifts(IReadOnlyList<ReceivedGiftData> giftDatas);
}

/// <summary>Describes the pop-up that shows gifts after they were granted.</summary>
public interface IReceivedGiftPopupHandler<out T>
{
    /// <summary>Null when the gifts come without a pop-up.</summary>
    IAsset? PopupAsset { get; }

    T GeneratePopupViewData(IReadOnlyList<ReceivedGiftData> giftData);
}

/// <summary>Grants the unclaimed gifts of one source, records and acknowledges them, and then shows them.</summary>
/// <param name="rewardTtl">Until when the claims are remembered, in milliseconds of the server's clock.</param>
public sealed class ReceivedGiftAction<T>(
    string source, CancellationToken token, long rewardTtl, IGiftReceiver giftReceiver, IReceivedGiftPopupHandler<T>? popupHandler, int priority) : GameAction(priority)
{
    private IPopupService _popupService = null!;
    private IGiftsService _giftService = null!;
    private IClaimableClientRewardsService _claims = null!;
    private IPostClaimRewardsService _postClaimRewardsService = null!;
    private GiftsMetricsReporter _metricsReporter = null!;

    [Inject]
    public void Construct(
        IPopupService popupService, IGiftsService giftService, IClaimableClientRewardsService claims, IPostClaimRewardsService postClaim, GiftsMetricsReporter metrics) =>
        (_popupService, _giftService, _claims, _postClaimRewardsService, _metricsReporter) = (popupService, giftService, claims, postClaim, metrics);

    public override void Run()
    {
        base.Run();
        if (!IsOver)
            RunAsync().Forget();
    }

    private async Task RunAsync()
    {
        try
        {
            if (FindValidGifts() is not { Count: > 0 } valid)
                return;

            Claim(valid);
            await Show(valid);
        }
        finally
        {
            Complete();
        }
    }

    private List<ReceivedGiftData>? FindValidGifts()
    {
        if (token.IsCancellationRequested || !_giftService.TryGetReceivedGiftsBySource(source, out var held))
            return null;
        if (held.FindAll(received => !_claims.IsRewardAlreadyClaimed(received.Gift.Id)) is not { Count: > 0 } unclaimed)
            return null;

        if (!giftReceiver.IsThereValidGifts(unclaimed))
        {
            Logger?.Error($"[{GetType().FullName}] all gifts are invalid", GiftsConst.GiftsErrorTag);
            _giftService.AckClaimedRewards(unclaimed.Select(received => received.Gift.Id));
        }

        giftReceiver.ValidateGifts(unclaimed, out var valid, out var invalid);
        _metricsReporter.SendReceiveGiftsMetrics(invalid, status: false, $"Invalid gift, source{source}");
        return valid;
    }

    private void Claim(List<ReceivedGiftData> valid)
    {
        giftReceiver.ClaimGifts(valid);
        _metricsReporter.SendReceiveGiftsMetrics(valid, status: true);
        valid.ForEach(received => _claims.AddClaimedReward(received.Gift.Id, rewardTtl, source));
        _giftService.AckClaimedRewards(valid.Select(received => received.Gift.Id));
    }

    private async Task Show(List<ReceivedGiftData> valid)
    {
        if (popupHandler?.PopupAsset is not { } asset)
            return;
        if (await _popupService.ShowAsync(asset, popupHandler.GeneratePopupViewData(valid), token) is not { } popup)
        {
            Logger?.Error($"{asset.GetType().Name} popup failed to show", GiftsConst.GiftsErrorTag);
            return;
        }

        await popup.WhenClosed();
        await _postClaimRewardsService.RunPostRewardsTasksSequentially();
    }
}
