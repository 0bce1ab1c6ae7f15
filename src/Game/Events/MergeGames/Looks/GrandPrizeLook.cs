using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.MergeGames.Views;

namespace Oravine.Game.Events.MergeGames.Looks;

/// <summary>The last order's prize.</summary>
internal static class GrandPrizeLook
{
    /// <summary>The part of a merge item's picture that lies below its foot.</summary>
    public const float FootOfItem = 0.107f;

    [Template("MergeGames/GrandPrize")]
    private static SceneObject Create()
    {
        var title = new Headline(Text.Of("MERGE_GRAND_PRIZE_TITLE")) { Anchor = Side.Center, Offset = new(0, 815), Size = new(820, 150) };
        var text = new Label(Text.Of("MERGE_GRAND_PRIZE_TEXT")) { Size = new(900, 130), Offset = new(0, 660), Style = Lettering.Edged(54) with { Wrap = true } };
        var rewards = RewardHolders.Row(size: 170, spacing: 36);
        var podium = new Podium(null, 540, FootOfItem) { Front = { Content = [rewards.Element] } };
        var claim = new BigButton(Text.Of("CLAIM")) { Name = "Claim grand prize", Offset = new(0, -780) };
        return new Slot("Grand prize pop-up")
        {
            Inset = default, Tappable = true,
            Content = [new Celebration(150), ConfettiRain.Falling(), new PlayArea { Content = [podium, title, text, claim] }, new MergeChainGrandPrizePopupView(claim, rewards, podium.Hero)],
        };
    }
}
