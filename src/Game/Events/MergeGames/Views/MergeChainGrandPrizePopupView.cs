using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.MergeGames.Views;

/// <summary>Presents the prize of the last order. Claiming it ends the event, and the board behind it closes.</summary>
public sealed class MergeChainGrandPrizePopupView(Button claimButton, RewardsHolderView? rewardsHolder, Picture? itemImage)
    : PopupViewBase, IPopupDataInitializable<GrandPrizePopupViewData>
{
    private const string Page = MergeChainLiveOpConst.Popups.GrandPrizePopup;

    private ILogger _logger = null!;
    private GrandPrizePopupViewData _viewData = null!;

    [Inject]
    public void Inject(ILogger logger) => _logger = logger;

    public void Initialize(GrandPrizePopupViewData data)
    {
        if (!IsValid(data))
            throw new ArgumentException("Failed to initialize merge chain win popup: invalid view data");
        _viewData = data;
        if (itemImage != null && !string.IsNullOrEmpty(data.ItemAssetKey) && data.PreloadedAssetsProvider.TryGetSprite(data.ItemAssetKey, out var sprite))
            itemImage.Show(sprite);
        rewardsHolder?.SetRewards(data.GrandPrizeRewards);
        claimButton.Clicked += OnClaimClicked;
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(data.EventId, new(Page, data.ImpressionSource));
    }

    protected override void OnDestroy() => claimButton.Clicked -= OnClaimClicked;

    private bool IsValid(GrandPrizePopupViewData? data)
    {
        if (data is { GrandPrizeRewards: not null })
            return true;
        _logger.Error(data == null ? "GrandPrizePopupViewData is null." : "GrandPrizePopupViewData has null GrandPrizeRewards", MergeChainLiveOpConst.Tag);
        return false;
    }

    private void OnClaimClicked()
    {
        // Once: while it closes, the button can still be pressed.
        claimButton.Clicked -= OnClaimClicked;
        var (id, source) = (_viewData.EventId, _viewData.ImpressionSource);
        SignalBus.Get<MergeEventCompletedFlowEndedSignal>().Invoke(id);
        SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(id, new(Page, source, MergeChainLiveOpConst.Buttons.Claim));
        SignalBus.Get<MiniGamePopupClosedSignal>().Invoke(id, new(Page, source, MergeChainLiveOpConst.Buttons.Claim));
        Close();
    }
}
