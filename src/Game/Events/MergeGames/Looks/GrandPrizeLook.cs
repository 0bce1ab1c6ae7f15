using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.MergeGames.Views;

namespace Oravine.Game.Events.MergeGames.Looks;

/// <summary>The last order's prize.</summary>
internal static class GrandPrizeLook
{
    [Template("MergeGames/GrandPrize")]
    private static SceneObject Create()
    {
        var title = new Headline(Text.Of("MERGE_GRAND_PRIZE_TITLE")) { Anchor = Side.Center, Offset = new(0, 760), Size = new(820, 150) };
        var item = new Picture(name: "Item") { Size = new(460), Offset = new(0, 330), KeepShape = true };
        var text = new Label(Text.Of("MERGE_GRAND_PRIZE_TEXT")) { Size = new(900, 130), Offset = new(0, 20), Style = Lettering.Edged(54) with { Wrap = true } };
        var rewards = RewardHolders.Row(size: 230, spacing: 24);
        rewards.Element.Offset = new(0, -240);
        var claim = new BigButton(Text.Of("CLAIM")) { Name = "Claim grand prize", Offset = new(0, -640) };
        return new Slot("Grand prize pop-up")
        {
            Inset = default, Tappable = true,
            Content = [new Celebration(330), new PlayArea { Content = [title, item, text, rewards.Element, claim] }, new MergeChainGrandPrizePopupView(claim, rewards, item)],
        };
    }
}
