using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>The album's announcements. A theme's look may put its own picture into "Scenery".</summary>
internal static class AlbumEventTemplates
{
    [Template("Albums/Unlock")]
    private static SceneObject Unlock() => Build(
        new() { PageName = "album_unlocked_popup", ButtonName = "continue" }, "Album unlocked", "CARDS_UNLOCK", "CARDS_NEXT", AlbumParts.Fan());

    [Template("Albums/StarterPacks")]
    private static SceneObject StarterPacks()
    {
        var packs = new RewardTray();
        return Build(new() { PageName = "starter_pack_popup", ButtonName = "open", RewardsHolder = packs }, "Starter packs", "CARDS_STARTER", "CARDS_OPEN", packs);
    }

    [Template("Albums/Start")]
    private static SceneObject Start() => BuildStart("start_event_popup", "Album start", "CARDS_START");

    [Template("Albums/NextRound")]
    private static SceneObject NextRound() => BuildStart("recompletion_popup", "Album round", "CARDS_ROUND");

    [Template("Albums/End")]
    private static SceneObject End() => Build(new(), "Album end", "CARDS_END", "CARDS_NEXT", RewardTray.Sparkling("icons/album"));

    private static SceneObject BuildStart(string pageName, string name, string texts)
    {
        var view = new CardsEventStartPopupView { PageName = pageName, ButtonName = "start", RewardsHolder = new() };
        return Build(view, name, texts, "CARDS_GO", view.RoundBadge, view.RewardsHolder);
    }

    /// <param name="texts">What the keys of the title and the message begin with.</param>
    private static SceneObject Build(CardsSpecialEventPopupViewBase view, string name, string texts, string button, params Element[] pictures) => MessageLayout.BuildWithScenery(
        view, name, Text.Of($"{texts}_TITLE"), view.OnCloseButtonClicked, "headers/album",
        [.. pictures, MessageLayout.Message(Text.Of($"{texts}_TEXT")), new BigButton(Text.Of(button), view.OnButtonClicked) { Name = "Album button" }]);
}
