using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Economy.Rewards.Views.Holders;

namespace Oravine.Game.Play.AreYouSure.Views;

/// <summary>One content of the pop-up: something to look at, and a line that says what it means.</summary>
internal abstract class AreYouSureContentViewBase : Element
{
    protected AreYouSureContentViewBase() : base("Content view")
    {
        Inset = default;
        Content = [Showcase, Message];
    }

    protected Slot Showcase { get; } = new("Showcase") { Dock = Side.Top, Size = new(820, 340) };

    protected LocalizedText Message { get; } = new(name: "Message")
    {
        Dock = Side.Bottom, Size = new(820, 112),
        Style = Lettering.Plain(50) with { AutoSize = true, MinSize = 40 }, Color = Palette.Plum
    };

    /// <summary>False when it can't show this data.</summary>
    public virtual Task<bool> TrySetContentView(IAreYouSureContentTypeData? contentTypeData) => Task.FromResult(true);
}

/// <summary>A picture, perhaps with a number on its corner.</summary>
internal class AreYouSurePictureContentView : AreYouSureContentViewBase
{
    public AreYouSurePictureContentView(string art, Text message, Badge? badge)
    {
        var picture = new Picture(art) { Size = new(330), Shadow = 12 };
        if (badge != null)
        {
            (badge.Anchor, badge.Offset, badge.Scale) = (Side.TopRight, new(-10, -40), new(1.6f));
            picture.Add(Badge = badge);
        }

        Showcase.Add(picture);
        Message.Text = message;
    }

    protected Badge? Badge { get; }
}

/// <summary>The seconds that playing on gives.</summary>
internal sealed class OutOfTimeAreYouSureContentView() : AreYouSurePictureContentView("icons/clock", default, new("+", Palette.Green))
{
    public override Task<bool> TrySetContentView(IAreYouSureContentTypeData? contentTypeData)
    {
        if (contentTypeData is not OutOfTimeContentTypeData offer)
            return Task.FromResult(false);
        Badge!.Text = $"+{offer.ReviveSeconds}";
        Message.SetLocalization(offer.GameState == GameState.NORMALSEQUENCE ? "PLAY_ON_GIVES_TIME" : "ays_daily_puzzle_more_time", "", offer.ReviveSeconds);
        return Task.FromResult(true);
    }
}

/// <summary>The gifts that come with a play-on.</summary>
internal sealed class AreYouSureRewardsContentView : AreYouSureContentViewBase
{
    private readonly RewardsHolderView _rewardsHolderView = RewardHolders.Row(size: 220);

    public AreYouSureRewardsContentView() => Showcase.Add(_rewardsHolderView.Element);

    public override Task<bool> TrySetContentView(IAreYouSureContentTypeData? contentTypeData)
    {
        if (contentTypeData is not AreYouSureRewardsContentViewData { RewardsData: var rewards })
            return Task.FromResult(false);
        Message.Text = Text.Of(rewards.Rewards.Count == 1 ? "PLAY_ON_BRINGS_GIFT" : "PLAY_ON_BRINGS_GIFTS");
        _rewardsHolderView.SetRewards(rewards);
        return Task.FromResult(true);
    }
}
