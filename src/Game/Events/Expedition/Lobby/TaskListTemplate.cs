using Oravine.Game.Economy.Promotions.Looks;
using Oravine.Game.Economy.Promotions.Views;

namespace Oravine.Game.Events.Expedition.Lobby;

/// <summary>The promotion of a chapter's tasks, of which there are few.</summary>
internal static class TaskListTemplate
{
    private const int MissionType = 0;

    /// <summary>Its mark comes when the player has seen what was done.</summary>
    [Template("Expedition/TasksIcon")]
    private static SceneObject Icon() => PromotionTemplates.MakeIcon(static mark => new ExpeditionAchBadgeIndicator(mark));

    [Template("Expedition/Tasks")]
    private static SceneObject Build()
    {
        var (list, items) = PromotionTemplates.List(height: 660);
        var provider = new OfferViewProvider(new PromotionOffersPoolData(MissionType, OfferCards.Mission, items));
        list.Add(provider);
        return PromotionTemplates.Frame(
            new DynamicPromotionPopupView { OfferViewProvider = provider, OffersBaseContainer = items, ScrollRect = list }, PromotionTemplates.Hint(), list);
    }
}
