/*
 * Keeps the cameras and flags of the bags and badges over the map, while the calls that would fill
 * a bag finish at once and change nothing. Both bag controllers take their camera from each
 * chapter holder that arrives. The badge flag is raised by ShowBadges and falls again with the
 * next UI holder.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.World.Hud;

// This game's rewards fly straight to the player, so no bag is ever filled. Features that offer one find it here.

public interface IBagController
{
    Task AddRewardsToBagAsync(IReadOnlyList<IGenericRewardData> rewards, bool withAnimation);
}

public sealed class BagController : ExpeditionUiController, IBagController
{
    public BagController(IExpeditionEventModel eventModel) =>
        Subscriptions.On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), holder =>
        {
            // Read only when a chapter holder arrives, so it is false before the first one and
            // keeps its value until the next.
            IsDifferentRewardingProcessFlow = eventModel.GetToggleFromEventOptions(ExpeditionToggles.EventClientOptions.DIFFERENT_REWARDING_PROCESS_FLOW_ACTIVE, false);
            // The HUD camera wins where the chapter has one; otherwise the chapter's own camera is
            // taken.
            Camera = holder.HudCamera ?? holder.Camera;
        });

    public bool IsDifferentRewardingProcessFlow { get; private set; }

    /// <summary>Shows the bags.</summary>
    public Camera? Camera { get; private set; }

    /// <summary>
    /// The task is already complete, so a caller that awaits it goes straight on.
    /// </summary>
    public Task AddRewardsToBagAsync(IReadOnlyList<IGenericRewardData> rewards, bool withAnimation) => Task.CompletedTask;
}

public interface IInventoryBagsController
{
    void FetchBagsWithInventory(IReadOnlyList<InventoryItemData> changedInventoryItems);

    Task FetchRewardsInfo(IReadOnlyList<string> rewardNames);
}

public sealed class InventoryBagsController : ExpeditionUiController, IInventoryBagsController
{
    public InventoryBagsController() =>
        Subscriptions.On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), holder => Camera = holder.HudCamera ?? holder.Camera);

    /// <summary>Shows the bags.</summary>
    public Camera? Camera { get; private set; }

    public void FetchBagsWithInventory(IReadOnlyList<InventoryItemData> changedInventoryItems)
    {
    }

    public Task FetchRewardsInfo(IReadOnlyList<string> rewardNames) => Task.CompletedTask;
}

/// <summary>Remembers that the places for badges were looked at; nothing fills them so far.</summary>
public sealed class DynamicBadgeController : ExpeditionUiController, IDynamicBadgeController
{
    public bool AreBadgesShown { get; private set; }

    /// <summary>
    /// Or-ing keeps the flag up once it was raised. Without a holder, or with a count of 0, a call
    /// leaves it as it was.
    /// </summary>
    public void ShowBadges() => AreBadgesShown |= UiHolder is { DynamicBadgeHolders.Count: > 0 };

    protected override void HolderWasUpdated() => AreBadgesShown = false;
}
