/*
 * Presents the rewards of the whole expedition in a row inside a celebration panel. The controller
 * shows the pop-up, hands it the rewards and returns when the player has closed it.
 */
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Expedition.World.Loading;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>Presents what the player has got for the whole expedition.</summary>
public sealed class ExpeditionGrandPrizePopup : PopupViewBase
{
    /// <summary>
    /// Made together with the view, and its Element is placed by Build, so Initialize can fill the
    /// row at any time after that.
    /// </summary>
    private readonly RewardsHolderView _rewardsHolder = RewardHolders.Row(170, 36);

    public void Initialize(GenericRewardsData rewards) => _rewardsHolder.SetRewards(rewards);

    [Template(ExpeditionPopupLayout.Folder + "GrandPrize")]
    private static SceneObject Build()
    {
        var view = new ExpeditionGrandPrizePopup();
        return ExpeditionPopupLayout.Celebrate(view, "Expedition grand prize", "EXPEDITION_PRIZE_TITLE", "world/chest-grand-open", 640, "EXPEDITION_PRIZE_TAKE", view._rewardsHolder.Element);
    }
}

public sealed class ExpeditionGrandPrizePopupController(
    IPopupService popupService, ExpeditionAssetLoader expeditionAssetLoader, IExpeditionAssetNameProvider expeditionAssetNameProvider)
    : ExpeditionPopupController<ExpeditionGrandPrizePopup>(expeditionAssetLoader, expeditionAssetNameProvider, popupService), IExpeditionGrandPrizePopupController
{
    protected override string BundleName => "grand-prize-popup";

    public async Task ShowPopupUntilClosed(GenericRewardsData rewards)
    {
        // A failed show returns at once, so a caller that awaits this goes on in either case.
        if (!await ShowAsync())
            return;
        // The rewards follow the show, because they are handed to the Popup that the show brings.
        Popup?.Initialize(rewards);
        await UntilClosed();
    }
}
