using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Store.PiggyBank;

/// <summary>The bank with its coins. It breathes while it fills, and wobbles when it is full.</summary>
public sealed class PiggyBankAnimationView : Element
{
    private readonly Picture _bank = new("icons/piggy-bank") { Offset = new(0, 22), Size = new(530), KeepShape = true, Shadow = 14 };
    private readonly Pill _coinAmount = new("icons/coin", "") { Name = "Saved", Dock = Side.Bottom, Size = new(340, 96) };
    private readonly Badge _fullBanner = new(Text.Of("PIGGY_FULL")) { Offset = new(250, 190), EulerAngles = new(0, 0, -12), Scale = new(1.4f) };

    public PiggyBankAnimationView() : base("Bank")
    {
        Size = MinSize = new(820, 620);
        Content = [new PrizeShowcase(height: 580) { Dock = Side.Top, Content = [_bank, _fullBanner] }, _coinAmount];
    }

    public void Activate(int coins, bool isPiggyFull)
    {
        (_coinAmount.Label.Text, _fullBanner.Active) = (Localisation.Number(coins), isPiggyFull);
        Tweens.Kill(_bank);
        Tween.To(0f, MathF.Tau, isPiggyFull ? 0.9f : 2.4f, angle =>
            (_bank.Scale, _bank.EulerAngles) = (new(1 + 0.02f * MathF.Sin(angle)), new(0, 0, isPiggyFull ? 4 * MathF.Sin(angle) : 0)))
            .Ease(Ease.Linear).Loops(-1).Unscaled().Of(_bank);
    }
}

/// <summary>A mark under the bar, with the coins at which it is reached. The first and the last end with the bar.</summary>
public sealed class PiggyBankPopUpProgressControllerPoint : Label
{
    public PiggyBankPopUpProgressControllerPoint(float place, int coinAmount) : base(Localisation.Number(coinAmount), "Mark")
    {
        var (side, align) = place <= 0 ? (0f, TextAlign.Left) : place >= 1 ? (1f, TextAlign.Right) : (0.5f, TextAlign.Center);
        (Anchor, Pivot, Offset, Size) = (new(place, 0), new(side, 0.5f), new(0, -40), new(180, 56));
        (Style, Color) = (Lettering.OneLine(44, FontWeight.Black) with { Align = align }, Palette.Plum);
    }
}

/// <summary>How full the bank is, between its marks.</summary>
public sealed class PiggyBankPopUpProgressController : Element
{
    private readonly ProgressBar _bar = new() { Dock = Side.Top, Size = new(720, 64) };
    private readonly Slot _marks = new("Marks") { Inset = default };

    // Where the bank can be opened.
    private readonly Plate _notch = new(new(Tone.Yellow) { Radius = 8, Lip = 6 }, "Notch") { Size = new(18, 84) };

    public PiggyBankPopUpProgressController() : base("Progress")
    {
        Size = MinSize = new(820, 140);
        _bar.Content = [_marks, _notch];
        Add(_bar);
    }

    public void Activate(int currentCoin)
    {
        var capacity = Math.Max(1, PiggyBankData.GetGreatPrice());
        _bar.Value = (float)currentCoin / capacity;
        _marks.DestroyChildren();
        var points = PiggyBankData.Config.piggyBankProgressPoints;
        foreach (var point in points)
            _marks.Add(new PiggyBankPopUpProgressControllerPoint((float)point.coinAmount / capacity, point.coinAmount));
        _notch.Active = points.Count > 1;
        if (_notch.Active)
            _notch.Anchor = new((float)points[^2].coinAmount / capacity, 0.5f);
    }
}

/// <summary>Says what the bank's stage means.</summary>
public sealed class PiggyBankPopUpDescription : Element
{
    private readonly Label _description = new("", "Description") { Size = new(800, 170), Style = Lettering.Plain(46), Color = Palette.Plum };

    public PiggyBankPopUpDescription() : base("Words")
    {
        Size = MinSize = _description.Size;
        Add(_description);
    }

    public void Initialize(int coinAmount, int piggyBankStage) =>
        _description.Text = Localisation.Get($"PIGGY_DESCRIPTION_{piggyBankStage + 1}").Replace("{[AMOUNT]}", Localisation.Number(coinAmount), StringComparison.Ordinal);

    /// <summary>Hops, so that the player reads why nothing was bought.</summary>
    public void Tilt()
    {
        Tweens.Kill(_description);
        Tween.To(0f, MathF.PI, 0.4f, angle => _description.Offset = new(0, Display.Height / 40 * MathF.Sin(angle))).Unscaled().Of(_description);
    }
}
