using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Viewers;

namespace Oravine.Game.Interface.Screens.Bubbles;

/// <summary>Shows what is in a chest that was tapped, in the look that the chest asks for.</summary>
public sealed class BubbleChestDisplayerManager(BubbleChestDisplayer bubbleChestDisplayer, BubbleChestDisplayer chestToolTip) : BubbleDisplayerManager
{
    private (BubbleChestDisplayerInfo Info, TooltipAnalyticData Analytics) _request;

    public static SceneObject Build()
    {
        var (bubble, toolTip) = (new BubbleChestDisplayer("Chest contents bubble", giftSize: 1), new BubbleChestDisplayer("Chest bubble", giftSize: 0.85f));
        return new Slot("Chest contents") { Inset = default, Content = [bubble.Bubble, toolTip.Bubble, new BubbleChestDisplayerManager(bubble, toolTip)] };
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        Subscriptions.Of(this).On(SignalBus.Get<DisplayBubbleChestSignal>(), DisplayInfo);
    }

    protected override TextBubbleDisplayer Show(BubbleDisplayerInfo info)
    {
        var displayer = GetDisplayer(_request.Info.bubbleChestDisplayKind);
        displayer.Display(_request.Info.giftList, info, _request.Analytics);
        return displayer.Bubble;
    }

    private void DisplayInfo(BubbleChestDisplayerInfo info, TooltipAnalyticData analytics)
    {
        _request = (info, analytics);
        DisplayInfo(new BubbleDisplayerInfo("", info.anchoredPosition, info.transform, info.bubbleAnchor, BubbleTextDisplayKind.None));
    }

    private BubbleChestDisplayer GetDisplayer(BubbleChestDisplayKind kind)
    {
        if (!Enum.IsDefined(kind))
            CoreLogger.LogError($"GetDisplayer cannot convert displayer kind {kind}");
        return kind == BubbleChestDisplayKind.ChestToolTip ? chestToolTip : bubbleChestDisplayer;
    }
}

/// <summary>A bubble with gifts in a row, and a plus between each two.</summary>
public sealed class BubbleChestDisplayer
{
    private readonly Row _itemsContainer = new(12, "Gifts");
    private readonly float _giftSize;

    /// <param name="giftSize">As a part of a gift viewer's own size.</param>
    public BubbleChestDisplayer(string name, float giftSize) => (Bubble, _giftSize) = (new(name, 44, _itemsContainer), giftSize);

    public TextBubbleDisplayer Bubble { get; }

    public bool IsActive => Bubble.IsShown;

    public void Display(IReadOnlyList<GiftData> gifts, BubbleDisplayerInfo place, TooltipAnalyticData analytics)
    {
        _itemsContainer.DestroyChildren();
        foreach (var (i, gift) in gifts.Index())
        {
            if (i > 0)
                _itemsContainer.Add(new Label("+", "Plus") { Size = new(36, 60), Style = Lettering.Plain(56), Color = Palette.Lilac });

            var viewer = new SimpleGiftDataViewer { ImageSizeMultiplier = _giftSize, IsSecondsToOneLetterFormatEnable = true };
            viewer.InitializeWithSmallGift(gift);
            _itemsContainer.Add(viewer);
        }

        Bubble.Display(place);
        SignalBus.Get<TooltipOpenEventSignal>().Invoke(analytics, gifts);
    }
}
