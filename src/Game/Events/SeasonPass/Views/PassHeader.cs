using Oravine.Game.Events.SeasonPass.ViewData;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>The scenery above the path, with the pass's name, its time and the button that sells it.</summary>
internal sealed class PassHeader
{
    public const float Height = 685;

    // Beside the scenery it stands a little smaller than alone on a pop-up.
    private const float ButtonScale = 0.8f;

    private readonly SaleBadgeAnimator _saleStamp;
    private readonly Label _saleStampText;

    public PassHeader()
    {
        var time = Pill.Timer();
        Timer = TimerViewWithEnd.On(time);
        var activate = new BigButton(Text.Of("PASS_ACTIVATE"), tone: Tone.Orange, icon: "icons/ticket")
        {
            Name = "Activate", Size = new(580, 180), Scale = new(ButtonScale), RestScale = new(ButtonScale), Spends = true,
        };
        Activate = new(activate);
        var stamp = SaleBadgeAnimator.Make("", out _saleStamp);
        _saleStampText = stamp.GetBelow<Label>()!;
        _saleStampText.Style = Lettering.On(Tone.Red, 46) with { Wrap = true };
        stamp.Size = new(210);
        activate.Content = [Activate, stamp.At(Side.TopRight, 172, 118)];
        var title = new Headline(Text.Of("PASS_TITLE"));
        Element = new SceneryHeader("headers/pass", Height)
        {
            title.At(Side.Top, 0, -76), time.At(Side.Top, 14, -256), activate.At(Side.Bottom, 0, 48),
            InfoButton.At(Side.TopLeft, 36, -68), CloseButton.At(Side.TopRight, -36, -68),
        };
    }

    public Element Element { get; }

    public TimerView Timer { get; }

    public ActivateButton Activate { get; }

    public SmallButton InfoButton { get; } = SmallButton.WithIcon("icons/about", tone: Tone.Blue);

    public CloseButton CloseButton { get; } = new();

    public void ShowSale(QiroPassSaleViewData? sale)
    {
        _saleStamp.SetShown(sale != null);
        if (sale != null)
            _saleStampText.Text = sale.ShowStamp ? Text.Of(QiroPassLiveOpConst.SaleStampDiscountKey, "Up to <br>{0}%", sale.DiscountPercent) : Text.Of("PASS_SALE");
    }
}
