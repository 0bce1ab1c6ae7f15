using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Interface.Screens.Bubbles;

/// <summary>The bubble that tells what is in a chest.</summary>
public sealed class BubbleChestDisplayerManager(TextBubbleDisplayer displayer, Row gifts) : BubbleDisplayerManager
{
    private IReadOnlyList<GiftData> _giftList = [];
    private TooltipAnalyticData _analytics;

    public static SceneObject Build()
    {
        var gifts = new Row(20, "Gifts");
        var displayer = new TextBubbleDisplayer("Chest bubble", 44, gifts);
        return new Slot("Chest contents") { Inset = default, Content = [displayer, new BubbleChestDisplayerManager(displayer, gifts)] };
    }

    protected override void OnCreate()
    {
        base.OnCreate();
        SignalBus.Get<DisplayBubbleChestSignal>().Subscribe(DisplayInfo);
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        SignalBus.Get<DisplayBubbleChestSignal>().Unsubscribe(DisplayInfo);
    }

    protected override TextBubbleDisplayer Show(BubbleDisplayerInfo info)
    {
        gifts.DestroyChildren();
        foreach (var gift in _giftList)
        {
            if (gifts.Children.Count > 0)
                gifts.Add(new Label("+") { Size = new(36, 60), Style = Lettering.Plain(56), Color = Palette.Lilac });
            gifts.Add(new Column
            {
                Content =
                [
                    new Picture(GiftLook.IconOf(gift)) { Size = new(112), Shadow = 4 },
                    // The plus stands between the gifts already.
                    new Label(GiftLook.AmountOf(gift).TrimStart('+')) { Size = new(136, 52), Style = Lettering.Plain(44), Color = Palette.Plum },
                ],
            });
        }

        displayer.Display(info);
        SignalBus.Get<TooltipOpenEventSignal>().Invoke(_analytics, _giftList);
        return displayer;
    }

    private void DisplayInfo(BubbleChestDisplayerInfo info, TooltipAnalyticData analytics)
    {
        (_giftList, _analytics) = (info.giftList, analytics);
        DisplayInfo(new BubbleDisplayerInfo("", info.anchoredPosition, info.transform, info.bubbleAnchor, BubbleTextDisplayKind.None));
    }
}
